/*
 * Checks a menu whose entries slide out from its header, a single entry that fades, and a group in
 * which opening one menu folds the other. The menus are built by hand with known heights, so that
 * places can be calculated. Waits of 0.6 seconds let the movements end.
 */
#include "engine/interface/ElementGroup.h"
#include "game/windows/controls/folding/FoldableMenu.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

struct FoldableMenuTest : engine::CanvasTest {
  static engine::Node& addPart(engine::Node& parent, float height) {
    engine::Node& part = parent.AddChild("part");
    auto& rectangle = engine::Rectangle::Of(part);
    // Anchor and pivot are at the upper left corner, so y is 0 at the top of the parent and falls
    // for parts below.
    rectangle.SetAnchors({0, 1}, {0, 1});
    rectangle.SetPivot({0, 1});
    rectangle.SetSizeDelta({200, height});
    part.Add<engine::Graphic>();
    return part;
  }
  /// A header of 60 units over three entries of 40, and one without height.
  FoldableMenu& addMenu() {
    engine::Node& node = canvas->GetNode().AddChild("menu", [](engine::Node& made) {
      auto& menu = made.Add<FoldableMenu>();
      menu.Content = addPart(made, 0);
      for (const float height : {40.f, 0.f, 40.f, 40.f}) {
        menu.ContentList.emplace_back(addPart(*menu.Content, height).Add<FoldableMenuElement>());
      }
      menu.Header = addPart(made, 60);
      menu.Button = menu.Header->Add<CustomInteractabilityButton_core>();
    });
    return *node.Find<FoldableMenu>();
  }
  static std::vector<float> places(const FoldableMenu& menu) {
    std::vector<float> all;
    // Leaves out entry 1, which has no height.
    for (const int entry : {0, 2, 3}) all.push_back(menu.ContentList[entry]->GetRectangle().AnchoredPosition().y);
    return all;
  }
  static float height(const FoldableMenu& menu) { return engine::Rectangle::Of(*menu.Content).Height(); }
};

}  // namespace

TEST_F(FoldableMenuTest, EntriesSlideOutFromBehindTheHeader) {
  auto& menu = addMenu();
  // Folded entries share one place. An entry of 40 at -20 ends at -60, level with the lower edge
  // of the content, which is as high as the header.
  EXPECT_THAT(places(menu), ElementsAre(-20, -20, -20));
  EXPECT_EQ(height(menu), 60);
  EXPECT_FALSE(menu.ContentList.front()->GetNode().IsActive());

  menu.Button->OnSubmitted();
  wait(0.6);
  EXPECT_EQ(menu.CurrentState(), FoldableMenuState::UNFOLDED);
  // One unit lies between entries of 40, so they are 41 apart, and the height is 3 * 40 + 2 = 122.
  // The empty entry adds neither height nor a gap.
  EXPECT_THAT(places(menu), ElementsAre(0, -41, -82));
  EXPECT_EQ(height(menu), 122);
  EXPECT_EQ(menu.ContentList.front()->GetNode().Find<engine::Graphic>()->Alpha(), 1);

  int clicks = 0;
  const auto subscription = menu.OnFoldableMenuClicked.Subscribe([&](FoldableMenu&, FoldableMenuState) { ++clicks; });
  // A button that isn't available still reports the click but leaves the state alone. Fold, called
  // from code, works all the same.
  menu.Button->SetCustomInteractable(false);
  menu.Button->OnSubmitted();
  EXPECT_EQ(menu.CurrentState(), FoldableMenuState::UNFOLDED);
  EXPECT_EQ(clicks, 1);
  menu.Fold();
  EXPECT_TRUE(menu.ContentList.front()->GetNode().IsActive()) << "until it has arrived";
  wait(0.6);
  EXPECT_FALSE(menu.ContentList.front()->GetNode().IsActive());
}

TEST_F(FoldableMenuTest, AnEntryThatFadesAsAWholeIsSeenWhole) {
  engine::Node& node = canvas->GetNode().AddChild("entry", [](engine::Node& made) {
    made.Add<engine::Graphic>();
    made.Add<engine::ElementGroup>();
    made.Add<FoldableMenuElement>().AnimateCanvasAlpha = true;
  });
  EXPECT_EQ(node.Find<engine::ElementGroup>()->Alpha(), 0);
  node.Find<FoldableMenuElement>()->Show(true);
  wait(0.6);
  // Both factors must be 1, since a transparent graphic would stay unseen even in an opaque group.
  EXPECT_EQ(node.Find<engine::ElementGroup>()->Alpha() * node.Find<engine::Graphic>()->Alpha(), 1);
}

TEST_F(FoldableMenuTest, OneOfAGroupIsOpen) {
  FoldableMenu* menus[] = {&addMenu(), &addMenu()};
  canvas->GetNode().AddChild("group", [&](engine::Node& node) {
    auto& group = node.Add<FoldableMenuSynchronizer>();
    for (auto* menu : menus) group.ContentList.emplace_back(menu);
  });
  menus[0]->Unfold();
  menus[1]->Unfold();
  EXPECT_EQ(menus[0]->CurrentState(), FoldableMenuState::FOLDED);
  // Folding one menu must not open the other.
  menus[1]->Fold();
  EXPECT_EQ(menus[0]->CurrentState(), FoldableMenuState::FOLDED);
}
