#include "Players.h"

#include <fmt/format.h>
#include <zlib.h>

#include <algorithm>
#include <chrono>

#include "game/foundation/StringZipper_core.h"
#include "game/online/server/accounts/SessionTable.h"
#include "game/online/server/storage/Storage.h"

namespace load {

using namespace game::online;

namespace {

/// Packed saved games have 53 to 109 kilobytes at the median, with two to six seats.
constexpr size_t SaveSize = 80'000;
constexpr size_t MoveSize = 900;

/// Only wrapped: to pack it would cost the players' machine more than the server.
Bytes Wrapped(std::string text) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_NO_COMPRESSION, Z_DEFLATED, MAX_WBITS + 16, 8, Z_DEFAULT_STRATEGY) != Z_OK) return {};
  Bytes wrapped{std::string(deflateBound(&stream, text.size()), '\0')};
  stream.next_in = reinterpret_cast<Bytef*>(text.data());
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = reinterpret_cast<Bytef*>(wrapped.Data.data());
  stream.avail_out = static_cast<uInt>(wrapped.Data.size());
  deflate(&stream, Z_FINISH);
  wrapped.Data.resize(stream.total_out);
  deflateEnd(&stream);
  return wrapped;
}

/// A saved game that begins with the number of its last move.
SetProperties Save(int32_t number, const std::string& game) {
  return {{{"l", Wrapped(fmt::format("{} {}", number, game))}}};
}

}  // namespace

std::string TokenOf(int account) {
  return fmt::format("load-{}", account);
}

int64_t NowInMicroseconds() {
  return std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::steady_clock::now().time_since_epoch())
      .count();
}

void WriteAccounts(std::unique_ptr<Database> database, int count) {
  Storage storage(std::move(database));
  constexpr int64_t Never = int64_t{1} << 52;
  std::vector<Statement> statements;
  for (int i = 0; i < count; ++i) {
    const auto id = fmt::format("account{}", i);
    const auto name = fmt::format("Player {}", i);
    statements.push_back(
        {"INSERT INTO accounts (id, username, email, display_name, password, created, last_login) "
         "VALUES ($1, $2, $2, $2, '', 0, 0)",
         {id, name}});
    statements.push_back(
        {"INSERT INTO sessions (token, account, expires) VALUES ($1, $2, $3)", {StoredToken(TokenOf(i)), id, Never}});
  }
  storage.Write(std::move(statements));
  storage.Work();
}

Table::Table(int number, const NextServer& server, const std::shared_ptr<engine::LineThreads>& threads,
             Findings& findings)
    : name(fmt::format("Table {}", number)), firstAccount(number * Seats), findings(findings), seats(Seats) {
  for (auto& seat : seats) {
    seat.Line = std::make_unique<Connection>([server, threads] { return engine::OpenWebSocket(server(), threads); },
                                             [] { return NowInMicroseconds() / 1000; });
    seat.Rooms = std::make_unique<RoomClient>(*seat.Line);
    seat.Subscriptions.push_back(
        seat.Rooms->OnEvent.Subscribe([&](const RoomStep& step, const RoomEvent& event) { hear(seat, step, event); }));
    seat.Subscriptions.push_back(seat.Rooms->OnReturned.Subscribe([&] { comeBack(seat); }));
    seat.Subscriptions.push_back(seat.Rooms->OnDisconnected.Subscribe([&](auto) { ++findings.GaveUp; }));
  }
  signIn(0);
}

void Table::signIn(size_t index) {
  auto& seat = seats[index];
  seat.Line->Ask(
      SignInAgain{TokenOf(firstAccount + static_cast<int>(index))}, [=, this](const Error& error, const SignedIn&) {
        if (error) {
          ++findings.GaveUp;
          return;
        }
        seats[index].Line->Ask(GetServiceToken{Service::Rooms}, [=, this](const Error&, const std::string& token) {
          seats[index].Rooms->Connect("1.0.0", name, token);
        });
      });
  seat.Subscriptions.push_back(seat.Rooms->OnStateChanged.Subscribe([=, this](ClientState old, ClientState now) {
    if (old == ClientState::Connecting && now == ClientState::AtMaster) enter(index);
  }));
  seat.Subscriptions.push_back(seat.Rooms->OnEntered.Subscribe([=, this](int32_t, const std::string&) {
    if (index + 1 < seats.size()) return signIn(index + 1);
    seats[0].Rooms->Change({SetProperties{{{"gs", true}, {"l", Wrapped("board")}, {"i1", 0}, {"i2", 1}}},
                            SetDoor{.Open = false, .Visible = false},
                            RoomEvent{static_cast<uint8_t>(RoomEventCode::GameStarts), {}, false}},
                           {{"gs", Value()}}, [this](bool done) { playing = done; });
  }));
}

void Table::enter(size_t index) {
  auto& rooms = *seats[index].Rooms;
  if (index > 0) {
    rooms.JoinRoom(name, false);
  } else {
    rooms.CreateRoom({name, Seats, {{"n", name}, {"tlm", 0}, {"aic", 0}}, {"n"}});
  }
}

void Table::Serve() {
  for (auto& seat : seats) seat.Line->Serve();
}

void Table::Move(std::mt19937& chance) {
  auto& seat = seats[static_cast<size_t>(moves) % seats.size()];
  if (seat.Rooms->State() != ClientState::InRoom) return;
  const auto random = [&chance](size_t size) {
    std::string bytes(size, '\0');
    for (size_t i = 0; i + 4 <= size; i += 4) {
      const auto word = static_cast<uint32_t>(chance());
      std::copy_n(reinterpret_cast<const char*>(&word), 4, &bytes[i]);
    }
    return Bytes{std::move(bytes)};
  };
  ++moves;
  std::vector<RoomChange> changes;
  if (seat.Rooms->IsMaster()) changes.push_back(Save(moves, random(SaveSize).Data));
  changes.push_back(RoomEvent{static_cast<uint8_t>(RoomEventCode::MadeActions),
                              Dictionary{{"number", moves}, {"sent", NowInMicroseconds()}, {"move", random(MoveSize)}},
                              false});
  ++seat.UnderWay;
  seat.Rooms->Change(std::move(changes), {}, [this, &seat, number = moves](bool done) {
    --seat.UnderWay;
    if (done) seat.Told = std::max(seat.Told, number);
    findings.Moves += done;
  });
}

void Table::hear(Seat& seat, const RoomStep& step, const RoomEvent& event) {
  if (event.Code != static_cast<uint8_t>(RoomEventCode::MadeActions)) return;
  const auto& content = std::get<Dictionary>(static_cast<const AnyValue&>(event.Content));
  findings.Latencies.push_back(NowInMicroseconds() - Read<int64_t>(content, "sent"));
  seat.Told = std::max(seat.Told, Read<int32_t>(content, "number"));
  // The master saves the moves of others. A saved game counts as holding all of his own, too.
  if (!seat.Rooms->IsMaster() || step.AuthorWasMaster || seat.UnderWay > 0) return;
  seat.Rooms->Change({Save(seat.Told, std::string(SaveSize, 's'))});
}

void Table::comeBack(Seat& seat) {
  ++findings.Returns;
  const auto& room = *seat.Rooms->Room();
  auto held = std::atoi(game::StringZipper_core::Unzip(Read<Bytes>(room.Properties, "l").Data).c_str());
  for (const auto& move : room.Moves) {
    const auto& content = std::get<Dictionary>(static_cast<const AnyValue&>(move.Content));
    held = std::max(held, Read<int32_t>(content, "number"));
  }
  if (held < seat.Told) ++findings.Lost;
}

bool Table::IsComplete() const {
  return std::ranges::all_of(seats, [](const Seat& seat) { return seat.Rooms->State() == ClientState::InRoom; });
}

bool Table::IsAlike() const {
  return std::ranges::all_of(seats, [this](const Seat& seat) {
    return seat.Rooms->Room() && seats[0].Rooms->Room() && *seat.Rooms->Room() == *seats[0].Rooms->Room();
  });
}

}  // namespace load
