#include <random>

#include "engine/interface/Button.h"
#include "engine/storage/Log.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/cards/AddCards.h"
#include "game/gameplay/cards/hand/CardContainer.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/model/State.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/ChanceState.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// Plays whole games with the real hand and the real windows for cards, by random clicks on them.
class CardsInPlay : public testing::TestWithParam<int> {
protected:
  CardsInPlay() {
    ChanceState::Chance = &chance;
    AddPopUpTemplates(game.scene.GetTemplates());
  }

  void open() {
    NewGameData data = ModulesOf(GetParam(), MapName::Italy);
    auto model = GameOnBoard(data);
    for (const Entity player : model->World().Entities(engine::With<UnbuiltHouses, Coins>())) {
      model->World().Set(player, UnbuiltHouses{2});
      model->World().Set(player, Coins{100});
    }
    game.Open<ChanceAI>(std::move(model), [](engine::Node& node) {
      auto& states = node.Find<GameplayController>()->States;
      AddInputStates(states);
      AddChanceStates<ConfirmEndTurnE, ShowHintRuleE, SelectCardFromHandE, BuyCardsFromBankE, ChangeBuyCardFromBankE,
                      ReturnCardsToHandE, PlayOtherPlayerDiscardedCardE, SelectCardFromListE, PlayOwnLastPlayedCardE,
                      SelectCardToReturnE, StartTurnAsAPartnerE, SuggestCardToPlayE>(states);
      AddCards(AddGameScreen(node));
    });
  }

  /// Clicks on a random card of the hand or a button.
  void click() {
    std::vector<engine::SubmitHandler*> targets;
    for (auto* card : game.root->FindAllBelow<CardContainer>()) targets.push_back(card);
    for (auto* button : game.root->FindAllBelow<engine::Button>()) {
      if (button->IsInteractable()) targets.push_back(button);
    }
    if (!targets.empty()) targets[random() % targets.size()]->OnSubmitted();
  }

  RunningGame game;
  engine::LogCapture log;
  RandomPlayer chance{static_cast<uint32_t>(GetParam())};
  std::mt19937 random{static_cast<uint32_t>(GetParam())};
};

TEST_P(CardsInPlay, BringAGameToItsEnd) {
  open();
  const auto isOver = [&] { return game.model->HasComponent<EndGameFlagE>(game.model->GetExpected(-1)); };
  for (int step = 0; !isOver(); ++step) {
    ASSERT_LT(step, 30'000) << "the game stands still at " << game.model->GetExpectedDebugString();
    const auto choice = random() % 100;
    if (choice < 50) {
      game.panel->OnConfirmTurnClicked();
    } else if (choice < 53) {
      game.panel->OnBackClicked();
    } else if (choice < 54) {
      game.panel->OnSkipClicked();
    } else {
      click();
    }
    game.scene.RunFrame(0.2);
  }
  EXPECT_EQ(log.Errors(), std::vector<std::string>());
}

// Module numbers with which all cards are used. The second one is team play.
INSTANTIATE_TEST_SUITE_P(Modules, CardsInPlay, testing::Values(13, 15));

}  // namespace
