#include <gtest/gtest.h>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"

namespace {

using namespace game;
using enum GoodType;
using enum ActionStatus;

/// The current player's colonist is beside two Roman castles. A third one is out of reach.
class RomanCastles : public testing::Test {
protected:
  RomanCastles() {
    for (Entity& castle : castles) {
      castle = model.GetSystem<CitiesSystem>().CreateCityEntity(
          "Castle", {.ColonistType = ColonistType::LandColonist, .CityType = CityType::A, .IsRomanCastle = true}, {});
      model.World().Set(castle, RomanCastleComponent{{CLOTH, 1}});
    }
    const Entity line =
        model.GetSystem<LinesSystem>().CreateLineEntity({ColonistType::LandColonist}, castles[0], castles[1]);
    model.GetSystem<ColonistHolderSystem>().ChangeColonistsCount({}, player, ColonistType::LandColonist, 1, line,
                                                                 false);
    Stock(model, player, {}, 2);
  }
  ActionStatus take(Entity castle, int32_t taker) {
    return model.MakeMove(SelectRomanCastleToGetGoodFromA{castle}, taker);
  }
  ActionStatus decline(int32_t decliner) {
    ActionInfo answer(decliner);
    answer.Skipped = true;
    answer.ComponentDataList = {engine::Record::Of(SelectRomanCastleToGetGoodFromA{})};
    return model.MakeMove(answer);
  }
  int32_t goodsIn(Entity castle) { return model.GetComponentData<RomanCastleComponent>(castle).GoodTypeToGet.Quantity; }
  bool isOffered() {
    return model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().CanSelectRomanCastleActionBeDoneNow(player);
  }

  GameModel model{NewGame(2), 7};
  int32_t player = model.GetCurrentPlayerId();
  Entity castles[3];
};

TEST_F(RomanCastles, GiveOneGoodInATurnWithATribune) {
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(PlayPersonality(model, PersonalityType::Tribune), OK);
  const Entity current = model.GetExpected(player);
  EXPECT_TRUE(isOffered());
  EXPECT_NE(take(castles[2], player), OK);
  EXPECT_EQ(take({}, player), CityNotInRange);
  EXPECT_EQ(model.GetExpected(player), current);

  EXPECT_EQ(take(castles[1], player), OK);
  EXPECT_EQ(goodsIn(castles[1]), 0);
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(AnswerWithGoods<GainGoodA>(model, player, {{CLOTH, 1}}), OK);
  EXPECT_EQ(model.GetExpected(player), current);
  EXPECT_NE(take(castles[0], player), OK);
  EXPECT_NE(decline(player), OK) << "there is nothing left to decline";

  EXPECT_TRUE(model.Undo(player));
  EXPECT_TRUE(model.Undo(player));
  EXPECT_EQ(goodsIn(castles[1]), 1);
  EXPECT_EQ(model.GetExpected(player), current);
}

TEST_F(RomanCastles, AreDeclinedForTheTurnByWhoIsOnTurn) {
  EXPECT_EQ(PlayPersonality(model, PersonalityType::Tribune), OK);
  const Entity current = model.GetExpected(player);
  EXPECT_EQ(decline(1 - player), ThisPlayerCantDoMoveNow);
  EXPECT_TRUE(isOffered());
  EXPECT_EQ(decline(player), OK);
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(model.GetExpected(player), current);

  const std::string expected = model.GetExpectedDebugString();
  std::vector<ActionInfo> moves;
  EXPECT_TRUE(model.RevertToPlayersLastTurn(1 - player, moves));
  for (const ActionInfo& move : moves) EXPECT_EQ(model.MakeMove(move), OK);
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(model.GetExpectedDebugString(), expected);
}

}  // namespace
