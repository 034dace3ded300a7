#include "game/gameplay/cards/choice/DiplomatCardSelectionController.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/rules/model/GameModel.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/game/rules/NewGames.h"

namespace {

using namespace game;

struct DiplomatWindow : engine::CanvasTest {};

TEST_F(DiplomatWindow, SaysThatThereIsNothingToCopy) {
  // Each player's last card is his Tribune.
  GameModel model(NewGame(3), 7);
  scene.Clear();
  scene.AddRoot("Game", [&model](engine::Node& node) {
    GameplayHelper::CreateGameplayHelper(model, node.Add<ViewControllersManager>());
    AddDiplomatCardSelection(AddGameScreen(node));
  });
  auto& window = *scene.Find<DiplomatCardSelectionController>(engine::Search::All);
  window.FillCardSlots({}, false);
  const auto places = window.Choice->Row->FindAllBelow<BankCardSlot>(engine::Search::All);
  ASSERT_EQ(places.size(), 2u);
  for (const auto* place : places) EXPECT_FALSE(place->Notice->GetText().empty());
  scene.Clear();
}

}  // namespace
