#include "engine/storage/Log.h"
#include "game/gameplay/animations/AddAnimations.h"
#include "game/gameplay/board/AddBoard.h"
#include "game/gameplay/board/BoardTemplate.h"
#include "game/gameplay/cards/AddCards.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/forum/AddForum.h"
#include "game/gameplay/panels/AddPanels.h"
#include "game/gameplay/panels/player/InlineFigures.h"
#include "game/rules/model/State.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/ChanceState.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

constexpr int MapsCount = static_cast<int>(MapName::IoniumSmall);
constexpr double FrameTime = 0.2;

/// One player and up to five AI players play whole games by chance, and everything that they do is shown.
class OpponentsMoves : public testing::TestWithParam<int> {
protected:
  OpponentsMoves() {
    ChanceState::Chance = &chance;
    AddPopUpTemplates(game.scene.GetTemplates());
    AddPauseMenuTemplate(game.scene.GetTemplates());
    AddBoardTemplates(game.scene.GetTemplates());
    AddCardTemplates(game.scene.GetTemplates());
    AddInlineFigures(game.scene.GetTemplates());
  }

  void open() {
    NewGameData data = ModulesOf(GetParam(), static_cast<MapName>(1 + GetParam() % MapsCount));
    auto model = GameOnBoard(data);
    // Chance builds slowly.
    for (const Entity player : model->World().Entities(engine::With<UnbuiltHouses, Coins>())) {
      model->World().Set(player, UnbuiltHouses{3});
      model->World().Set(player, Coins{60});
    }
    game.Open<ChanceAI>(std::move(model), [](engine::Node& node) {
      AddChanceStates(node.Find<GameplayController>()->States);
      engine::Node& screen = AddGameScreen(node);
      AddBoard(node, screen);
      AddAnimations(node);
      AddPanels(screen);
      AddCards(screen);
      AddForum(screen);
    });
  }

  RunningGame game;
  engine::LogCapture log;
  RandomPlayer chance{static_cast<uint32_t>(GetParam())};
};

TEST_P(OpponentsMoves, AreShownUpToTheEndOfTheGame) {
  open();
  const auto isOver = [&] { return game.model->HasComponent<EndGameFlagE>(game.model->GetExpected(-1)); };
  for (int frame = 0; !isOver(); ++frame) {
    ASSERT_LT(frame, 100'000) << "the game stands still at " << game.model->GetExpectedDebugString();
    // Now and then the player wants to see the last round once more.
    if (frame % 1000 == 999) game.controller->PlayReplay();
    game.panel->OnConfirmTurnClicked();
    game.scene.RunFrame(FrameTime);
  }
  EXPECT_EQ(log.Errors(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Games, OpponentsMoves, testing::Values(0, 7, 11));
/// For a long run after changes of the animations.
INSTANTIATE_TEST_SUITE_P(DISABLED_AllBoards, OpponentsMoves, testing::Range(0, 110));

}  // namespace
