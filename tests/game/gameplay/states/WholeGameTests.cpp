#include <fmt/format.h>
#include <gmock/gmock.h>

#include <random>

#include "engine/storage/Log.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/State.h"
#include "tests/game/gameplay/ChanceAI.h"
#include "tests/game/gameplay/ChanceState.h"
#include "tests/game/gameplay/RunningGame.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// Input states that a player leaves with Confirm alone. Chance stands in for the others.
constexpr std::string_view PlayedWithConfirm[] = {"EndTurnState", "ShowHintRuleState"};

constexpr std::string_view AllStates[] = {"BuildState",
                                          "BuyCardState",
                                          "BuyColonistState",
                                          "BuyGoodFromForumTileState",
                                          "BuyStartingGoodsState",
                                          "ChangeBuyCardFromBankState",
                                          "ExchangeGoodsState",
                                          "FishMarketState",
                                          "GainGoodsState",
                                          "MinusDenariusState",
                                          "MoveColonistToHarborCityState",
                                          "MoveColonistsState",
                                          "MoveColonistsToTradingPostState",
                                          "PayGoodsState",
                                          "PlayOtherPlayerDiscardedCardState",
                                          "PlayOwnLastPlayedCardState",
                                          "PrefectGainCoinState",
                                          "ReturnCardToHandState",
                                          "SelectCardFromHandState",
                                          "SelectCardToReturnState",
                                          "SelectFirstForumTileState",
                                          "SelectForumTileFromBankState",
                                          "SelectGoodFromListToGainState",
                                          "SelectGoodFromListToPayState",
                                          "SelectProvinceToGainGoodState",
                                          "SelectStartingPlaceForColonistState",
                                          "SellOrKeepGoodsState",
                                          "SpecialistCardState",
                                          "StartTurnAsPartnerState",
                                          "SuggestCardToPlayState",
                                          "TradeState",
                                          "TriggerEndGameState",
                                          "TriggerProductionInAProvinceState"};

constexpr int MapsCount = static_cast<int>(MapName::IoniumSmall);

class WholeGame : public testing::TestWithParam<int> {
protected:
  WholeGame() { ChanceState::Chance = &chance; }

  static MapName map() { return static_cast<MapName>(1 + GetParam() % MapsCount); }

  /// Chance builds slowly: it gets money and needs fewer houses.
  static std::unique_ptr<GameModel> newGame() {
    NewGameData data = ModulesOf(GetParam(), map());
    // Two people at this device, where there are more than two seats.
    if (data.PlayersData.size() > 2) data.PlayersData[2].PlayerType = PlayerType::Human;
    auto model = GameOnBoard(data);
    for (const Entity player : model->World().Entities(engine::With<UnbuiltHouses, Coins>())) {
      model->World().Set(player, UnbuiltHouses{2});
      model->World().Set(player, Coins{100});
    }
    return model;
  }

  void open(std::unique_ptr<GameModel> model) {
    game.Open<ChanceAI>(std::move(model), [](engine::Node& node) {
      auto& states = node.Find<GameplayController>()->States;
      AddInputStates(states);
      for (const auto name : AllStates) states.Add<ChanceState>(std::string(name));
    });
  }

  bool isOver() const { return game.model->HasComponent<EndGameFlagE>(game.model->GetExpected(-1)); }

  RunningGame game;
  engine::LogCapture log;
  RandomPlayer chance{static_cast<uint32_t>(GetParam())};
  std::mt19937 random{static_cast<uint32_t>(GetParam())};
};

std::string scoresOf(const GameModel& model) {
  std::string scores;
  for (const PlayerScoringData& player : model.GetSystem<ScoringSystem>().GetScoring()) {
    scores += fmt::format("{}: {}, ", player.PlayerID, player.GetToalScore());
  }
  return scores;
}

TEST_P(WholeGame, EndsAsItDoesOnTheModelAlone) {
  open(newGame());
  for (int step = 0; !isOver(); ++step) {
    ASSERT_LT(step, 100'000) << "the game stands still at " << game.model->GetExpectedDebugString();
    const auto choice = random() % 1000;
    if (choice < 2) {
      // The program ends without a warning.
      open(RunningGame::Saved());
    } else if (choice < 4) {
      game.controller->PlayReplay();
    } else if (choice < 50) {
      game.panel->OnBackClicked();
    } else {
      game.panel->OnConfirmTurnClicked();
    }
    game.scene.RunFrame(0.01);
  }
  EXPECT_EQ(log.Errors(), std::vector<std::string>());

  const auto alone = newGame();
  for (const Entity done : game.model->GetSystem<TimelineSystem>().GetDoneList()) {
    MoveInfo move{{game.model->GetMoveInfoFromMoveEntity(done).value()}, {}};
    move.Map = game.model->GetSystem<CustomIDSystem>().GetMap(move);
    const auto action = alone->GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move).Actions.front();
    ASSERT_EQ(alone->MakeMove(action), ActionStatus::OK) << action.ToDebugString();
  }
  EXPECT_EQ(scoresOf(*alone), scoresOf(*game.model));
  EXPECT_EQ(alone->GetExpectedDebugString(), game.model->GetExpectedDebugString());
}

INSTANTIATE_TEST_SUITE_P(Boards, WholeGame, testing::Range(0, MapsCount), [](const auto& info) {
  return std::string(NameOf(static_cast<MapName>(1 + info.param % MapsCount)));
});

}  // namespace
