#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/windows/manager/BaseMinimizedView.h"

namespace {

using namespace game;

struct Hint : engine::Component, IHintController::StandIn {
  void Show() override { isVisible = true; }
  void Hide() override { isVisible = false; }
  bool isVisible = true;
};
struct Hand : engine::Component, IPlayersCardsPanel::StandIn {
  void ShowPanel() override { isVisible = true; }
  void HidePanel() override { isVisible = false; }
  bool isVisible = true;
};

TEST(GameWindows, HaveTheScreenToThemselvesWhileTheyAreOpen) {
  engine::Scene scene;
  Hint* hint = nullptr;
  Hand* hand = nullptr;
  ITradeController* trade = nullptr;
  engine::Node& root = scene.AddRoot("Game", [&](engine::Node& node) {
    node.Add<ViewControllersManager>();
    hint = &node.AddChild("Hint").Add<Hint>();
    hand = &node.AddChild("Hand").Add<Hand>();
    engine::Node& window = node.AddChild("Trade");
    window.Add<BaseMinimizedView>();
    trade = &window.Add<ITradeController::StandIn>();
  });
  EXPECT_EQ(&root.Find<ViewControllersManager>()->Get<ITradeController>(), trade);
  trade->RequestOpening();
  EXPECT_FALSE(hint->isVisible);
  EXPECT_FALSE(hand->isVisible);
  trade->RequestMinimising();
  EXPECT_TRUE(hint->isVisible);
  EXPECT_TRUE(hand->isVisible);
}

}  // namespace
