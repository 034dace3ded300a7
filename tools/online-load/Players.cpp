#include "Players.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>

#include "game/foundation/Enums.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/RoomMoves.h"
#include "game/online/roomgame/RoomSeats.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/online/server/accounts/SessionTable.h"
#include "game/online/server/storage/Storage.h"
#include "game/rules/model/GameModel.h"

namespace load {

using namespace game::online;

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
    : name(fmt::format("Table {}", number)),
      firstAccount(number * Seats),
      findings(findings),
      seats(Seats),
      screen({.GetCopy = [this] { return game::LoadRoomGame(*seats[0].Rooms->Room()); },
              .Send = [this](const game::MoveInfo& move) { return send(move); },
              .IsMaster = [] { return true; },
              .Seats =
                  [this] {
                    auto people = game::SeatsOf(*seats[0].Rooms->Room());
                    for (auto& seat : people) seat.IsLocal = true;
                    return people;
                  }},
             number) {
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
    // With the last one who is ready, the game of a full room begins.
    auto& rooms = *seats[index].Rooms;
    rooms.Change({SetProperties{{{IndexedKey("r", rooms.LocalActor()), true}}}});
    if (index + 1 < seats.size()) signIn(index + 1);
  }));
}

void Table::enter(size_t index) {
  auto& rooms = *seats[index].Rooms;
  if (index > 0) {
    rooms.JoinRoom(name, false);
  } else {
    rooms.CreateRoom({name, Seats, {{"n", name}, {"mn", game::MapName::Italy}}});
  }
}

void Table::beginAgain() {
  seats[0].Rooms->Change({SetProperties{{{"gs", false}, {"rg", true}}}});
  for (auto& seat : seats) {
    seat.Rooms->Change({SetProperties{{{IndexedKey("r", seat.Rooms->LocalActor()), true}}}});
  }
}

void Table::Serve() {
  for (auto& seat : seats) seat.Line->Serve();
}

void Table::Move() {
  // Before the last one is answered, nobody knows what the next one knows.
  if (sentAt != 0 || !IsComplete() || !IsGameRunning(*seats[0].Rooms->Room())) return;
  if (!screen.IsOpen()) screen.Open();
  screen.HasEnded() ? beginAgain() : void(screen.Play());
}

bool Table::send(const game::MoveInfo& move) {
  const auto& room = *seats[0].Rooms->Room();
  auto sender = std::ranges::find_if(seats, [&](const Seat& seat) {
    const auto player = game::PlayerInGameIdOf(room, seat.Rooms->LocalActor());
    return move.Actions.empty() || player == move.Actions.front().PlayerID;
  });
  // What the game itself does, the master does for it.
  if (sender == seats.end()) {
    sender = std::ranges::find_if(seats, [](const Seat& seat) { return seat.Rooms->IsMaster(); });
  }
  sentAt = NowInMicroseconds();
  return sender->Rooms->Change(
      {RoomEvent{static_cast<uint8_t>(RoomEventCode::MadeActions), game::MoveInfoToString(move), false}}, {},
      [this](bool done) {
        sentAt = 0;
        findings.Moves += done;
        // Nobody knows whether a lost answer was a yes.
        if (!done) screen.Close();
      });
}

void Table::hear(Seat& seat, const RoomStep& step, const RoomEvent& event) {
  seat.Told = step.Number;
  if (event.Code == static_cast<uint8_t>(RoomEventCode::GameStarts)) {
    playing = true;
    screen.Close();
  } else if (sentAt != 0) {
    findings.Latencies.push_back(NowInMicroseconds() - sentAt);
  }
}

void Table::comeBack(Seat& seat) {
  ++findings.Returns;
  findings.Lost += seat.Rooms->Room()->Step < seat.Told;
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
