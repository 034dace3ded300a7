#include <gtest/gtest.h>

#include "game/foundation/JsonDictionary.h"
#include "kit/online/systems/play/ObjectGameModelManager_core.h"
#include "kit/online/systems/statistics/StatsSenders.h"
#include "tests/kit/framework/CoinGame.h"

namespace game::online::systems {

namespace {

/// The room's copy of the coin game.
class CoinModels : public ObjectGameModelManager_core {
public:
  bool IsGameEndedInGameModel() const override { return false; }
  std::vector<EndGamePlacesData_core> GetEndGamePlaces() const override { return {}; }
  const CoinGame& Game() const { return static_cast<const CoinGame&>(*Model()); }

protected:
  std::unique_ptr<GameModelBase_core> GetGameModelFromString(const std::string& text) const override {
    return std::make_unique<CoinGame>(FromJsonToDictionary(text));
  }
};

MoveInfo_core give(int32_t player, int32_t coins) {
  return {player, {GiveCoinsPAD(player, coins)}};
}

TEST(ObjectGame, MakesTheMovesOfWhomeverTheyBelongTo) {
  CoinModels first;
  first.SetGameModel(std::make_unique<CoinGame>(NewGameData_core()));
  CoinModels second;
  ASSERT_TRUE(second.SetGameModelFromString(first.GetModelString()));

  const MoveInfo_core passOn{LogicConsts_core::ControllerActionPlayerID, {NextTurnPAD()}};
  const auto text = first.GetMoveInfoStringFromMoveInfoObject(give(0, 3));
  for (auto* models : {&first, &second}) {
    const auto move = models->ConvertStringToMoveInfoObject(text);
    ASSERT_TRUE(move.has_value());
    // A move in another player's name and one that the rules refuse don't change the game.
    const auto before = models->GetModelString();
    EXPECT_EQ(models->MakeMoveOnModel(move, {1, true}), ModelOperationResult_core::Failed);
    EXPECT_EQ(models->MakeMoveOnModel(give(0, 100), {0, false}), ModelOperationResult_core::Failed);
    EXPECT_EQ(models->GetModelString(), before);
    EXPECT_EQ(models->MakeMoveOnModel(move, {0, false}), ModelOperationResult_core::UpdateTimeLimit);
    EXPECT_EQ(models->Game().CoinsOf(1), 13);
    // The room's master sends the game's own actions, alone or behind the action that they follow.
    EXPECT_EQ(models->MakeMoveOnModel(passOn, {0, false}), ModelOperationResult_core::Failed);
    EXPECT_EQ(models->MakeMoveOnModel(passOn, {0, true}), ModelOperationResult_core::UpdateTimeLimit);
    EXPECT_EQ(models->GetPlayersIDInMoveOrder(true), (std::vector<PlayerOrder_core>{{1, 0}, {0, 1}}));
    EXPECT_EQ(models->MakeMoveOnModel(MoveInfo_core{1, {GiveCoinsPAD(1, 2), NextTurnPAD()}}, {1, true}),
              ModelOperationResult_core::UpdateTimeLimit);
    EXPECT_EQ(models->Game().CoinsOf(0), 9);
  }
  EXPECT_EQ(first.GetModelString(), second.GetModelString());
}

TEST(Statistics, GoToWhomTheyBelong) {
  const StatNames names = {{1, "coins"}, {2, ""}};
  const auto players = GetPlayersStats({{1, 0, 2}, {1, 0, 3}, {1, 1, 4}, {2, 1, 5}, {1, -1, 6}, {1, 9999, 7}}, names);
  EXPECT_EQ(players, (std::map<int32_t, StatisticChanges>{{0, {{"coins", {2, 3}}}}, {1, {{"coins", {4}}}}}));
}

}  // namespace

}  // namespace game::online::systems
