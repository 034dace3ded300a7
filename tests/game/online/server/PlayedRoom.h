#pragma once

#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/RoomMoves.h"
#include "game/online/roomgame/RoomSeats.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/model/GameModel.h"
#include "tests/game/online/server/LocalPlayers.h"
#include "tests/game/online/service/RoomScreen.h"

namespace game::online {

inline RoomEvent Event(RoomEventCode code, Value content = {}) {
  return {static_cast<uint8_t>(code), std::move(content), true};
}

/// A room whose players are clients of a test server and make random moves.
struct PlayedRoom : LocalPlayers {
  /// Player "A" creates the room, and the others join it.
  explicit PlayedRoom(int people, const CreateRoom& room = Ostia(), std::vector<MakePart> more = {})
      : LocalPlayers(people, std::move(more)), Name(Open(0, room)), people(people) {
    for (int i = 1; i < people; ++i) {
      auto& rooms = (*this)[i].Rooms;
      EXPECT_TRUE(rooms.JoinRoom(Name, false));
      Settle();
      EXPECT_EQ(rooms.LocalActor(), i + 1);
    }
  }

  void AddAIPlayers(int count) {
    for (int i = 0; i < count; ++i) {
      const auto& room = *(*this)[0].Rooms.Room();
      const Seat seat = {.Nickname = "AI", .ActorID = NextAIActorID(room), .PlayerType = PlayerType::AIEasy};
      Ask(1, {SetProperties{PropertiesOfNewAISeat(room, seat)}});
    }
  }

  virtual ~PlayedRoom() = default;

  /// Sends a change of the room by a member, without waiting for the answer. Returns whether the client could send it.
  virtual bool Say(int32_t actor, RoomChange change) { return (*this)[actor - 1].Rooms.Change({std::move(change)}); }

  /// Declares all players ready and starts the game.
  void Start() {
    for (int actor = 1; actor <= people; ++actor) Ask(actor, {SetProperties{{{IndexedKey("r", actor), true}}}});
    if (!IsGameRunning(*(*this)[0].Rooms.Room())) Ask(1, {Event(RoomEventCode::GameStarts)});
    for (int i = 0; i < people; ++i) EXPECT_TRUE(IsGameRunning(*(*this)[i].Rooms.Room()));
  }

  /// Sends changes of the room by a member. Returns whether the server has carried them out.
  bool Ask(int32_t actor, std::vector<RoomChange> changes, Dictionary expected = {}) {
    std::optional<bool> answer;
    (*this)[actor - 1].Rooms.Change(std::move(changes), std::move(expected), [&answer](bool done) { answer = done; });
    Settle();
    EXPECT_TRUE(answer);
    return answer.value_or(false);
  }

  /// Makes all moves that the player can make now, without waiting for answers. Returns how many there were.
  int Play(int32_t actor) { return play(actor, false); }
  /// Makes all moves that the AI players can make now; the room's master sends them. Returns how many there were.
  int PlayAIPlayers() {
    const int moves = play(Room().Master, true);
    Settle();
    return moves;
  }

  /// The room as one of the connected members has it.
  const RoomState& Room() {
    const RoomState* room = nullptr;
    for (int i = 0; i < people && !room; ++i) room = (*this)[i].Rooms.Room();
    EXPECT_TRUE(room);
    return *room;
  }

  /// Returns the numbers of the players in the order in which they will move.
  std::vector<int32_t> Order() {
    const auto& values = Room().Properties;
    std::vector<int32_t> order;
    for (int32_t i = 0; i < Read<int32_t>(values, "ha"); ++i)
      order.push_back(Read<int32_t>(values, IndexedKey("t", i)));
    return order;
  }

  void Close(int32_t actor) {
    (*this)[actor - 1].Rooms.Disconnect();
    Settle();
  }

  void Return(int32_t actor) {
    SignIn((*this)[actor - 1]);
    Settle();
    (*this)[actor - 1].Rooms.JoinRoom(Name, true);
    Settle();
  }

  /// Lets hours pass in which the server runs.
  void Pass(int64_t hours) {
    for (int64_t i = 0; i < hours; ++i) {
      Server.WaitServing(3'600'000);
      Settle();
    }
  }

  void ExpectAllAlike() {
    for (int i = 1; i < people; ++i) {
      ASSERT_TRUE((*this)[i].Rooms.Room());
      EXPECT_EQ(*(*this)[i].Rooms.Room(), *(*this)[0].Rooms.Room()) << "player " << i;
    }
  }

  const std::string Name;

private:
  int play(int32_t actor, bool forAIPlayers) {
    RoomScreen screen({.GetCopy = [this] { return LoadRoomGame(Room()); },
                       .Send =
                           [=, this](const MoveInfo& move) {
                             return Say(actor, Event(RoomEventCode::MadeActions, MoveInfoToString(move)));
                           },
                       .IsMaster = [forAIPlayers] { return forAIPlayers; },
                       .Seats = [=, this] { return SeatsOf(Room(), forAIPlayers ? 0 : actor); }},
                      ++chance);
    screen.Open();
    while (screen.Play()) {
    }
    return screen.Moves;
  }

  int people;
  uint32_t chance = 0;
};

}  // namespace game::online
