#include "Players.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>

#include "Times.h"
#include "engine/storage/Log.h"
#include "game/foundation/Enums.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/RoomSeats.h"
#include "game/online/server/accounts/SessionTable.h"
#include "game/online/server/storage/Storage.h"

namespace load {

using namespace game::online;

std::string TokenOf(int account) {
  return fmt::format("load-{}", account);
}

void WriteAccounts(std::unique_ptr<Database> database, int count) {
  Storage storage(std::move(database));
  constexpr int64_t Never = int64_t{1} << 52;
  std::vector<Statement> statements;
  for (int i = 0; i < count; ++i) {
    const auto id = fmt::format("{:08}-0000-0000-0000-000000000000", i);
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
    const auto dial = [&seat, server, threads] {
      return std::make_unique<FragileLine>(engine::OpenWebSocket(server(), threads), seat.Wire);
    };
    seat.Line = std::make_unique<Connection>(dial, [] { return NowInMicroseconds() / 1000; });
    seat.Rooms = std::make_unique<RoomClient>(*seat.Line);
    auto& rooms = *seat.Rooms;
    seat.Subscriptions.push_back(
        rooms.OnEvent.Subscribe([&](const RoomStep& step, const RoomEvent& event) { hear(seat, step, event); }));
    seat.Subscriptions.push_back(rooms.OnPropertiesChanged.Subscribe([&](const auto&) { getReady(seat); }));
    seat.Subscriptions.push_back(rooms.OnReturned.Subscribe([&] { comeBack(seat); }));
    seat.Subscriptions.push_back(rooms.OnDisconnected.Subscribe([&](const std::optional<Goodbye::Reason>& reason) {
      engine::LogError("A player of {} gave up: {}", name,
                       reason == Goodbye::Reason::ReplacedByNewer ? "he seemed to play elsewhere" : "nobody answered");
      ++findings.GaveUp;
    }));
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
  seat.Subscriptions.push_back(seat.Rooms->OnEntered.Subscribe([=, this](int32_t code, const std::string& why) {
    if (code != 0) {
      engine::LogError("A player of {} can't enter the room: {}", name, why);
      ++findings.GaveUp;
      return;
    }
    getReady(seats[index]);
    if (index + 1 < seats.size()) signIn(index + 1);
  }));
}

void Table::enter(size_t index) {
  auto& rooms = *seats[index].Rooms;
  if (index > 0) {
    rooms.JoinRoom(Room().Name, false);
  } else {
    rooms.CreateRoom({Seats, {{"n", name}, {"mn", game::MapName::Italy}}});
  }
}

void Table::getReady(Seat& seat) {
  const auto& values = seat.Rooms->Room()->Properties;
  const auto key = IndexedKey("r", seat.Rooms->LocalActor());
  if (Read<bool>(values, "gs") || Read<bool>(values, key)) return;
  // The game begins when the last player of a full room is ready.
  askedAt = NowInMicroseconds();
  seat.Rooms->Change({SetProperties{{{key, true}}}});
}

void Table::Serve() {
  for (auto& seat : seats) seat.Line->Serve();
  isBusy = !isAtRest();
  if (isBusy) return;
  restedAt = NowInMicroseconds();
  if (std::exchange(isSomebodyBack, false)) findings.Lost += countLost();
  if (!moves.empty() || !IsGameRunning(Room())) return;
  if (!finding.valid()) finding = std::async(std::launch::async, FindNextMoves, Room());
  if (finding.wait_for(std::chrono::seconds(0)) == std::future_status::ready) moves = finding.get();
}

bool Table::isAtRest() const {
  return !isAsking && std::ranges::all_of(seats, [this](const Seat& seat) {
    return seat.Rooms->State() == ClientState::InRoom && seat.Rooms->Room()->Step == Room().Step;
  });
}

void Table::Move(std::mt19937& chance) {
  constexpr unsigned Rarely = 20;
  if (!isAtRest()) return;
  auto& seat = seats[chance() % Seats];
  isBusy = true;
  if (!IsGameRunning(Room())) {
    prepareAnotherGame();
  } else if (!unanswered.empty() || chance() % Rarely == 0) {
    speak(seat);
  } else if (chance() % Rarely == 0) {
    seat.BrokenAt = NowInMicroseconds();
    seat.Wire->Break();
  } else if (!moves.empty()) {
    makeNextMove();
  }
}

void Table::prepareAnotherGame() {
  const auto unaware = std::ranges::find_if(seats, [this](const Seat& seat) {
    return !Read<bool>(Room().Properties, IndexedKey("hsr", seat.Rooms->LocalActor()));
  });
  if (unaware == seats.end()) {
    seats[0].Rooms->Change({SetProperties{{{"gs", false}, {"rg", true}}}});
  } else {
    unaware->Rooms->Change({SetProperties{{{IndexedKey("hsr", unaware->Rooms->LocalActor()), true}}}});
  }
}

void Table::makeNextMove() {
  const auto move = moves.front();
  moves.pop_front();
  auto sender = std::ranges::find_if(
      seats, [&](const Seat& seat) { return game::PlayerInGameIdOf(Room(), seat.Rooms->LocalActor()) == move.Player; });
  if (sender == seats.end()) {
    sender = std::ranges::find_if(seats, [](const Seat& seat) { return seat.Rooms->IsMaster(); });
  }
  ask(*sender, RoomEventCode::MadeActions, move.Text, [this, &line = *sender->Line](bool done) {
    findings.MovesMade += done;
    if (done) return;
    // If the answer was lost, the server may have accepted the move. So the next moves are computed again.
    moves.clear();
    findings.Refused += line.IsOpen();
  });
}

void Table::speak(Seat& seat) {
  if (unanswered.empty() || countLines(*seat.Rooms->Room(), unanswered) > 0)
    unanswered = fmt::format("{}, line {}", name, ++lines);
  ask(seat, RoomEventCode::ChatMsg, unanswered, [this](bool done) {
    if (done) unanswered.clear();
  });
}

void Table::ask(Seat& seat, RoomEventCode what, const std::string& text, std::function<void(bool done)> then) {
  askedAt = NowInMicroseconds();
  isAsking = true;
  seat.Rooms->Change({RoomEvent{static_cast<uint8_t>(what), text}}, {}, [=, this, &seat](bool done) {
    isAsking = false;
    if (done) note(seat.Rooms->Room()->Step, what, text);
    then(done);
  });
}

void Table::hear(Seat& seat, const RoomStep& step, const RoomEvent& event) {
  const auto code = static_cast<RoomEventCode>(event.Code);
  if (code == RoomEventCode::MadeActions) findings.Moves.push_back(NowInMicroseconds() - askedAt);
  if (code == RoomEventCode::GameStarts) findings.Starts.push_back(NowInMicroseconds() - askedAt);
  const auto text = event.Content.As<std::string>();
  if (code == RoomEventCode::ChatMsg && countLines(*seat.Rooms->Room(), text) > 1) findings.Doubles.insert(text);
  note(step.Number, code, text);
}

void Table::comeBack(Seat& seat) {
  if (seat.BrokenAt > 0) findings.Returns.push_back(NowInMicroseconds() - std::exchange(seat.BrokenAt, 0));
  isSomebodyBack = true;
  getReady(seat);
}

void Table::note(int64_t step, RoomEventCode what, const std::string& text) {
  if (what == RoomEventCode::MadeActions) toldMoves.emplace(step, text);
  if (what == RoomEventCode::ChatMsg) toldLine = text;
}

int64_t Table::countLost() {
  const auto& room = Room();
  // Earlier moves are part of the saved game.
  const auto first = room.Moves.empty() ? room.Step + 1 : room.Moves.front().Step;
  toldMoves.erase(toldMoves.begin(), toldMoves.lower_bound(first));
  const auto isLost = [&room](const auto& move) {
    const auto found = std::ranges::find(room.Moves, move.first, &RoomMove::Step);
    return found == room.Moves.end() || found->Content != Value(move.second);
  };
  const bool isLineLost = !toldLine.empty() && countLines(room, toldLine) == 0;
  return std::ranges::count_if(toldMoves, isLost) + isLineLost;
}

int64_t Table::countLines(const RoomState& room, const std::string& text) {
  return std::ranges::count_if(room.Properties, [&text](const auto& value) { return value.second == Value(text); });
}

bool Table::Holds(const RoomState& room) const {
  return std::ranges::all_of(seats, [&room](const Seat& seat) {
    const auto* own = seat.Rooms->Room();
    return own && own->Properties == room.Properties && own->Moves == room.Moves;
  });
}

}  // namespace load
