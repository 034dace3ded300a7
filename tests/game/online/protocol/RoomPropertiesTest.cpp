#include <gtest/gtest.h>

#include "game/online/protocol/RoomProperties.h"

namespace game::online {
namespace {

/// A room with three members: number 1 is the owner, number 2 the master, whose device plays for the AI players.
/// `inGame` says whether the room's game is running.
RoomState roomOfThree(bool inGame) {
  RoomState room;
  for (int32_t actor : {1, 2, 3})
    room.Actors[actor] = {.Number = actor, .UserId = {}, .Nickname = {}, .Properties = {}};
  room.Master = 2;
  room.Step = 10;
  room.Properties = {{"pc0", 1}, {"pc1", 0}, {"ps2", 3}, {"aic", 0}};
  if (inGame) Merge(room.Properties, {{"gs", true}, {"i1", 0}, {"i2", 1}, {"i3", 2}});
  return room;
}

struct Attempt {
  bool InGame;
  int32_t Author;
  Dictionary Values;
  bool Allowed;
  Dictionary Expected = {};
  bool Moves = false;
};

TEST(RoomProperties, WhoMayWriteWhat) {
  const Attempt attempts[] = {
      {false, 3, {{"r3", true}}, true},
      {false, 3, {{"r2", true}}, false},
      {false, 3, {{"r2", false}}, false},
      {false, 3, {{"pc1", 3}}, true},
      {false, 3, {{"pc0", 3}}, false},
      {false, 3, {{"pc0", 0}}, false},
      {false, 3, {{"ps2", 0}}, true},
      {false, 1, {{"ps2", 0}}, false},  // not even the owner may change another player's seat
      {false, 1, {{"aic", 1}, {"aipn1", "Nero"}, {"pc1", 1'000'001}}, true},
      {false, 2, {{"aic", 1}}, false},
      {false, 2, {{"pc1", 1'000'001}}, false},
      {false, 3, {{"n", "mine"}}, false},
      {false, 3, {{"unheard", 1}}, false},
      {false, 1, {{"aic", int64_t{1}}}, false},
      {false, 1, {{"aic", 1'000'000'000}}, false},  // more AI players than a room can have
      // Properties that follow from the game can't be written by any member.
      {false, 1, {{"gs", true}}, false, {{"gs", Value()}}},
      {false, 1, {{"l", Bytes{"x"}}}, false},
      {true, 2, {{"l", Bytes{"x"}}}, false},
      {true, 3, {{"i3", -1}, {"aic", 1}, {"aipn1", "Nero"}}, false},
      {true, 2, {{"i1", -1}}, false},
      {true, 3, {{"t", 1}, {"ha0", 0}}, false, {}, true},
      {true, 3, {{"ge", true}}, false, {}, true},
      {true, 3, {{"mu", int64_t{0}}}, false},
      {true, 3, {{"gs", false}, {"rg", true}}, false},  // the game hasn't ended
      {true, 3, {{"hsr3", true}}, true},
      {true, 1, {{"hsr3", true}}, false},
      {true, 2, {{"hsr3", false}}, true},
      {true, 3, {{"hsr2", false}}, false},  // only the master may reset it
      {true, 3, {{"arr2", true}}, false},
  };
  for (const auto& attempt : attempts) {
    RoomRequest request{{SetProperties{attempt.Values}}, attempt.Expected};
    if (attempt.Moves) request.Changes.emplace_back(RoomEvent{static_cast<uint8_t>(RoomEventCode::MadeActions), "x"});
    const auto why = WhyRefused(roomOfThree(attempt.InGame), attempt.Author, request);
    EXPECT_EQ(why.empty(), attempt.Allowed)
        << attempt.Author << " writes " << attempt.Values.begin()->first << " ... " << why;
  }
}

TEST(RoomProperties, EachWritesHisOwnNameAlone) {
  for (const int32_t actor : {2, 3}) {
    const RoomRequest request{{SetActorProperties{actor, {{"255", "Nero"}}}}, {}};
    EXPECT_EQ(WhyRefused(roomOfThree(false), 3, request).empty(), actor == 3) << actor;
  }
}

TEST(RoomProperties, AnotherGameIsPreparedWhereOneHasEndedAndAllAreThere) {
  auto room = roomOfThree(true);
  const RoomRequest prepare{{SetProperties{{{"gs", false}, {"rg", true}, {"r1", false}, {"arr3", true}}}}, {}};
  EXPECT_NE(WhyRefused(room, 3, prepare), "");
  room.Properties["ge"] = true;
  EXPECT_EQ(WhyRefused(room, 3, prepare), "");
  EXPECT_NE(WhyRefused(room, 3, {{SetProperties{{{"gs", false}, {"r1", true}}}}, {}}), "") << "not ready for him";
  room.Actors[2].Active = false;
  EXPECT_NE(WhyRefused(room, 3, prepare), "") << "he hasn't seen the result";
  room.Removed = {2};
  EXPECT_EQ(WhyRefused(room, 3, prepare), "") << "he has given up his seat";
}

TEST(RoomProperties, ARoomOfANewerPlayerIsMadeWithoutWhatNobodyKnowsHere) {
  const Dictionary created = {{"n", "Ostia"}, {"tlm", 0}};
  const auto with = [&created](const std::string& key, Value value) {
    auto values = created;
    values[key] = std::move(value);
    return WhyRefused(values);
  };
  EXPECT_EQ(with("weather", 3), "");
  EXPECT_NE(with("tlm", "soon"), "") << "no number";
  EXPECT_NE(with("gs", true), "") << "it hasn't started";
}

TEST(RoomState, WhoeverLeftShortlyBeforeTheEndIsNotAwaitedInTheNextGame) {
  auto room = roomOfThree(true);
  Apply(room, {.Number = 11, .Changes = {ActorLeft{2}}});
  Apply(room, {.Number = 12, .Changes = {SetProperties{{{"ge", true}}}}});
  EXPECT_TRUE(room.FindActor(2)) << "he still stands in the results";
  Apply(room, {.Number = 13, .Changes = {SetProperties{{{"gs", false}, {"rg", true}}}}});
  EXPECT_FALSE(room.FindActor(2));
}

TEST(RoomState, ASeatOfARunningGameStaysUntilAnAIPlayerHasIt) {
  auto room = roomOfThree(true);
  Apply(room, {.Number = 11, .Changes = {ActorLeft{2}}});
  ASSERT_TRUE(room.FindActor(2));
  EXPECT_EQ(room.Removed, std::vector<int32_t>{2});
  EXPECT_EQ(room.Master, 1) << "the lowest who is there";

  Apply(room, {.Number = 12, .Changes = {SetProperties{{{"i2", -1}, {"aic", 1}}}}});
  EXPECT_FALSE(room.FindActor(2));
  EXPECT_TRUE(room.Removed.empty());
}

}  // namespace
}  // namespace game::online
