#include <gtest/gtest.h>

#include "game/online/protocol/Messages.h"
#include "game/online/protocol/Packing.h"

namespace game::online {
namespace {

RoomState fullRoom() {
  RoomState room;
  room.Name = "Ostia";
  room.MaxPlayers = 4;
  room.ListedKeys = {"n", "aic"};
  room.Properties = {{"gs", true},
                     {"aic", 1},
                     {"glm", int64_t{-5'000'000'000}},
                     {"n", "Ostia"},
                     {"list", Array{1, Dictionary{{"a", Value()}}}}};
  room.SavedGame = SharedBytes(std::string("\0\1\xff", 3));
  room.Actors[2] = {2, "id", "Livia", false, {{"clt", int64_t{7}}}};
  room.LastActor = 3;
  room.Master = 2;
  room.Step = 9;
  room.Moves = {{8, 2, true, "move"}};
  room.Removed = {2};
  return room;
}

TEST(Packing, WhatIsReadEqualsWhatWasWritten) {
  const auto room = fullRoom();
  EXPECT_EQ(Unpack<RoomState>(Pack(room)), room);

  const RoomStep step{.Number = 10,
                      .Author = 2,
                      .AuthorWasMaster = true,
                      .Changes = {SetProperties{{{"rg", Value()}}}, SetAccess{.Open = false},
                                  RoomEvent{11, "move", true}, ActorJoined{4, "id", "Gaius"}}};
  EXPECT_EQ(std::get<RoomStep>(Unpack<ServerMessage>(Pack(ServerMessage(step)))), step);
}

struct Old {
  int32_t Number = 0;
  std::string Text;
};

struct New {
  int32_t Number = 0;
  std::string Text;
  std::optional<std::vector<int32_t>> Later = std::vector<int32_t>{3};
};

TEST(Packing, OlderAndNewerRecordsUnderstandEachOther) {
  const auto older = Unpack<std::vector<Old>>(Pack(std::vector<New>{{1, "one"}, {2, "two"}}));
  ASSERT_EQ(older.size(), 2u);
  EXPECT_EQ(older[1].Text, "two");

  const auto newer = Unpack<New>(Pack(Old{4, "four"}));
  EXPECT_EQ(newer.Text, "four");
  EXPECT_EQ(newer.Later, std::vector<int32_t>{3}) << "a field that wasn't sent keeps its default";
}

TEST(Packing, RefusesWhatIsCutShortOrTooLarge) {
  const std::string whole = Pack(fullRoom());
  for (size_t size = 0; size < whole.size(); ++size) {
    EXPECT_THROW(Unpack<RoomState>(whole.substr(0, size)), BytesError) << size;
  }
  EXPECT_THROW(Unpack<RoomState>(whole + "x"), BytesError);
}

TEST(Packing, WritesNothingThatItWouldNotRead) {
  const auto list = [](uint32_t count, const std::string& elements) {
    std::string bytes(1, '\6');
    for (int i = 0; i < 4; ++i) bytes += static_cast<char>(count >> 8 * i);
    return bytes + elements;
  };
  const std::string null(1, '\0');
  Value deep;
  std::string deepBytes = null;
  for (int depth = 1; depth < 40; ++depth) {
    deep = Array{deep};
    deepBytes = list(1, deepBytes);
    if (depth < 32) {
      EXPECT_EQ(Pack(deep), deepBytes);
      EXPECT_EQ(Unpack<Value>(deepBytes), deep);
    } else {
      EXPECT_THROW(Pack(deep), BytesError);
      EXPECT_THROW(Unpack<Value>(deepBytes), BytesError);
    }
  }
  EXPECT_EQ(Unpack<Value>(Pack(Value(Array(100'000)))), Value(Array(100'000)));
  EXPECT_THROW(Pack(Value(Array(100'001))), BytesError);
  EXPECT_THROW(Unpack<Value>(list(100'001, std::string(100'001, '\0'))), BytesError);
}

}  // namespace
}  // namespace game::online
