#include <gtest/gtest.h>

#include "game/foundation/JsonValues.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

TEST(Games, RunThroughTurnsAndRounds) {
  GameModel model(NewGame(3), 7);
  auto& players = model.GetSystem<PlayersSystem>();
  auto& timeline = model.GetSystem<TimelineSystem>();
  for (int32_t turn = 0; turn < 7; ++turn) {
    EXPECT_EQ(players.GetPlayerOrderWithId(model.GetCurrentPlayerId()), turn % 3);
    EXPECT_EQ(timeline.GetRoundNumber(), turn / 3 + 1);
    ASSERT_EQ(model.MakeMove(ConfirmEndTurnA{}, model.GetCurrentPlayerId()), ActionStatus::OK);
  }
  EXPECT_EQ(timeline.GetDoneCount(), 7);
  EXPECT_EQ(timeline.GetTotalTurnsCount(), 7);
}

TEST(Games, AreTheSameAfterSavingAndLoading) {
  GameModel model(NewGame(4), 7);
  model.MakeMove(ConfirmEndTurnA{}, model.GetCurrentPlayerId());
  const auto dict = FromJsonToDictionary(FromDictionaryToJson(model.toDict()));
  GameModel loaded(dict);
  EXPECT_EQ(loaded.GetWorldFormattedString(), model.GetWorldFormattedString());
  EXPECT_EQ(loaded.GetCurrentPlayerId(), model.GetCurrentPlayerId());
  EXPECT_EQ(loaded.MakeMove(ConfirmEndTurnA{}, loaded.GetCurrentPlayerId()), ActionStatus::OK);
  EXPECT_EQ(model.MakeMove(ConfirmEndTurnA{}, model.GetCurrentPlayerId()), ActionStatus::OK);
  EXPECT_EQ(loaded.GetWorldFormattedString(), model.GetWorldFormattedString());
}

}  // namespace
