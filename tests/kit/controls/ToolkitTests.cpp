/*
 * Exercises small interface controls, mostly as a user meets them: a test builds nodes on the
 * canvas, moves or presses the pointer, lets time pass in the scene and looks at sizes, colours
 * and visibility. Animations advance with the scene's frames, so a check of a final state follows
 * a wait. Where a control reads its fields as it starts, its node stays inactive until they are
 * filled in.
 */
#include <fmt/format.h>

#include "engine/interface/ParticleView.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/ScrollBar.h"
#include "game/foundation/FreshSettings.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "kit/controls/buttons/ButtonWithCustomInteractability_core.h"
#include "kit/controls/buttons/Clickable3D.h"
#include "kit/controls/effects/ParticleRestarter.h"
#include "kit/controls/folding/FoldableSection_core.h"
#include "kit/controls/numbers/ImageNumber_Core.h"
#include "kit/controls/pictures/QualityDependentDisabler_core.h"
#include "kit/controls/places/MultipleViewsWindowController_core.h"
#include "kit/controls/places/PreserveAspectRatio_core.h"
#include "kit/controls/places/RectTransformFollower.h"
#include "kit/controls/scrolling/DisbaleScrollWhenContentFits.h"
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtonsToggle_core.h"
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtons_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using engine::Node;

namespace {

struct ToolkitTest : engine::CanvasTest {
  // The control shares its node with the graphic that add() makes, so it has an area that the
  // pointer can hit.
  template <typename T>
  T& control(std::string name, const glm::vec2& place, const glm::vec2& size = {50, 50}) {
    return add(std::move(name), place, size).GetNode().template Add<T>();
  }
};

// The names only have to be there: the test looks at which images are active and at their colours.
class Digits : public ImageNumber_Core {
protected:
  std::string getNumberSpriteName(int digit) override { return fmt::format("digit {}", digit); }
  std::string getCharSpriteName(char letter) override { return fmt::format("sign {}", letter); }
};

}  // namespace

TEST_F(ToolkitTest, ALargeButtonGlowsUnderThePointer) {
  auto& button = control<ButtonWithCustomInteractability_core>("button", {0, 0});
  button.Background = button.GetNode().Find<engine::Graphic>();
  button.Glow = add(button.GetNode(), "glow", {0, 0}, {50, 50});
  // The glow covers the whole button and must not take the pointer's hits in its place.
  button.Glow->SetTakesHits(false);
  button.Glow->GetNode().SetActive(false);
  move({20, 20});
  wait(0.3);
  EXPECT_NEAR(button.Glow->Alpha(), 0.74f, 1e-4);
  EXPECT_NEAR(button.GetTransform().LocalScale().x, 1.08f, 1e-4);
  // A press hides the glow and tints the background. The pointer is still over the button at the
  // release, so the glow comes back.
  press({20, 20});
  EXPECT_FALSE(button.Glow->GetNode().IsActive());
  EXPECT_NE(button.Background->Color(), glm::vec4(1));
  release({20, 20});
  EXPECT_EQ(button.Background->Color(), glm::vec4(1));
  wait(0.3);
  EXPECT_NEAR(button.Glow->Alpha(), 0.74f, 1e-4);
  // Deactivation resets the scale at once, without another frame, and the glow doesn't return
  // together with the button.
  button.GetNode().SetActive(false);
  EXPECT_EQ(button.GetTransform().LocalScale().x, 1);
  button.GetNode().SetActive(true);
  EXPECT_FALSE(button.Glow->GetNode().IsActive());
  move({21, 21});
  wait(0.3);
  move({300, 300});
  button.GetNode().SetActive(false);
  EXPECT_EQ(button.GetTransform().LocalScale().x, 1) << "it was on its way back";
}

TEST_F(ToolkitTest, SectionsFoldWithinEachOther) {
  auto& trigger = control<CustomInteractabilityButton_core>("trigger", {0, 500});
  const auto element = [&](Node& parent, const char* name, float height) -> FoldableLayoutElement_core& {
    return add(parent, name, {0, 0}, {100, height}).GetNode().Add<FoldableLayoutElement_core>();
  };
  auto& outer = element(canvas->GetNode(), "outer", 0);
  auto& first = element(outer.GetNode(), "first", 30);
  auto& inner = element(outer.GetNode(), "inner", 0);
  auto& content = element(inner.GetNode(), "content", 50);
  const auto section = [&](FoldableLayoutElement_core& own, auto elements) -> FoldableSection_core& {
    FoldableSection_core* made = nullptr;
    // The component is added to an inactive node, so that it starts only when its elements,
    // paddings and FoldOnStart are set.
    own.GetNode().SetActive(false);
    made = &own.GetNode().Add<FoldableSection_core>();
    made->Elements = std::move(elements);
    made->ElementSpacing = 10;
    return *made;
  };
  auto& folded = section(inner, std::vector<engine::Ref<FoldableLayoutElement_core>>{content});
  auto& whole = section(outer, std::vector<engine::Ref<FoldableLayoutElement_core>>{first, inner});
  whole.FoldOnStart = false;
  whole.TopPadding = 5;
  folded.TriggerButton = trigger;
  // section() has switched off both nodes, so each has to be activated for its section to start.
  outer.GetNode().SetActive(true);
  inner.GetNode().SetActive(true);
  scene.RunFrame(0.01);
  EXPECT_EQ(folded.State(), FoldableSection_core::FoldState::Folded);
  EXPECT_FALSE(inner.GetNode().IsActive());
  // The top padding and the first element. The folded inner section adds neither height nor
  // spacing.
  EXPECT_EQ(outer.Height(), 5 + 30);
  content.SetHeight(60);
  EXPECT_EQ(outer.Height(), 5 + 30) << "a folded section stays folded";

  click({20, 520});
  wait(0.2);
  EXPECT_EQ(folded.State(), FoldableSection_core::FoldState::Unfolding);
  // More than 45 means that the inner section already has some height, and that the outer one
  // follows while it grows.
  EXPECT_GT(outer.Height(), 5 + 30 + 10);
  wait(0.3);
  // The content got its height of 60 while it was folded away, and unfolding uses the new value.
  EXPECT_EQ(inner.Height(), 60);
  EXPECT_EQ(outer.Height(), 5 + 30 + 10 + 60);
  // The inner section begins below the padding, the first element and the spacing: 5 + 30 + 10 =
  // 45, counted downwards from the top.
  EXPECT_EQ(inner.GetRectangle().AnchoredPosition().y, -45);
  click({20, 520});
  // Folding switches the node off at once, whereas the height of the outer section is checked only
  // after the animation.
  EXPECT_FALSE(inner.GetNode().IsActive());
  wait(0.5);
  EXPECT_EQ(outer.Height(), 5 + 30);
  // The click lands on the trigger as before but may no longer unfold the section.
  trigger.SetCustomInteractable(false);
  click({20, 520});
  EXPECT_EQ(folded.State(), FoldableSection_core::FoldState::Folded);
}

TEST_F(ToolkitTest, TheTabUnderThePointerIsWide) {
  auto& row = scene.AddRoot("row");
  // The list needs its toggles before it starts, because it then switches on the one at
  // InitialyOnToggleIndex.
  row.SetActive(false);
  auto& list = row.Add<TabHorizontalListWithExpandingButtons_core>();
  list.InitialyOnToggleIndex = 1;
  std::vector<engine::LayoutElement*> widths;
  for (const float x : {0.f, 100.f}) {
    Node& node = add("tab", {x, 0}, {50, 50}).GetNode();
    node.Add<CustomInteractabilityToggle_core>();
    widths.push_back(&node.Add<engine::LayoutElement>());
    auto& tab = node.Add<TabHorizontalListWithExpandingButtonsToggle_core>();
    tab.LayoutElement = *widths.back();
    list.Toggles.emplace_back(tab);
  }
  row.SetActive(true);
  const auto expectWidths = [&](float first, float second) {
    wait(0.3);
    EXPECT_EQ(widths[0]->Get(engine::Horizontal).Preferred, first);
    EXPECT_EQ(widths[1]->Get(engine::Horizontal).Preferred, second);
  };
  // No pointer is over the tabs yet, so the one that is on has the wide place.
  expectWidths(100, 200);
  EXPECT_TRUE(list.Toggles[1]->IsRelatedToggleOn());
  // The pointer only rests on the first tab, without a click. It takes the wide place from the tab
  // that is on, which gets it back when the pointer has left.
  move({20, 20});
  expectWidths(200, 100);
  move({20, 300});
  expectWidths(100, 200);
}

TEST_F(ToolkitTest, APieceOfTheBoardIsClickedButNotDragged) {
  auto& piece = control<Clickable3D>("piece", {0, 0});
  int clicks = 0;
  piece.Listen(piece.OnClicked, [&](Clickable3D&) { ++clicks; });
  // The way from (10, 10) to (13, 14) is 5 long, as 3 * 3 + 4 * 4 = 25, and still counts as a
  // click. To (13, 15) it is about 5.8, which is a drag.
  press({10, 10});
  release({13, 14});
  EXPECT_TRUE(clicks == 1 && piece.IsSelected());
  press({10, 10});
  release({13, 15});
  // The pointer ends where it began, yet it was far away in between, so this is no click either.
  press({10, 10});
  move({100, 100});
  move({10, 10});
  release({10, 10});
  EXPECT_TRUE(clicks == 1 && piece.IsSelected());
  // A piece that is not interactable still reports its clicks, but its selection stays as it was.
  piece.SetInteractable(false);
  click({10, 10});
  EXPECT_TRUE(clicks == 2 && piece.IsSelected());
}

// Follows a chain through three controls: the wider window makes the adjuster change the image,
// the restarter learns of it through RatioAdjuster, and the particles are cleared.
TEST_F(ToolkitTest, AnEffectBeginsAnewWhenItsPictureChanges) {
  auto& window = add("window", {0, 0}, {800, 600});
  auto& adjuster = window.GetNode().Add<WindowRatioAdjuster_core>();
  adjuster.ImageToAdjust = add("image", {0, 0}, {160, 90}).GetNode();
  adjuster.WindowCanvas = window.GetNode();
  auto& smoke = control<engine::ParticleView>("smoke", {0, 0});
  window.GetNode().AddChild("restarter", [&](Node& node) {
    auto& restarter = node.Add<ParticleRestarter>();
    restarter.Particles = {smoke};
    restarter.RatioAdjuster = adjuster;
  });
  wait(1);
  EXPECT_GT(smoke.Emitter.Count(), 10);
  window.GetRectangle().SetWidth(1600);
  // One short frame lets the change through but leaves no time for new particles to gather.
  scene.RunFrame(0.01);
  EXPECT_EQ(smoke.Emitter.Count(), 0);
}

TEST_F(ToolkitTest, WhatFitsIsNotScrolled) {
  auto& view = add("view", {0, 0}, {100, 100}).GetNode().Add<engine::ScrollView>();
  auto& content = add(view.GetNode(), "content", {0, 0}, {100, 104});
  view.SetContent(content.GetNode());
  auto& bar = add("bar", {100, 0}, {10, 100}).GetNode().Add<engine::ScrollBar>();
  view.SetBar(engine::Vertical, bar);
  auto& fitting = view.GetNode().Add<DisbaleScrollWhenContentFits>();
  fitting.Padding = 4;
  // The view is 100 high and the padding allows 4 more, so 104 still fits and 105 doesn't. The
  // height of 50 comes last to show that scrolling is also switched off again after it was on.
  for (const auto& [height, scrolls] : {std::pair{104.f, false}, {105.f, true}, {50.f, false}}) {
    content.GetRectangle().SetSizeDelta({100, height});
    // The new size is judged in the frame after the request, not within the call.
    fitting.RequestRefresh();
    scene.RunFrame(0.05);
    EXPECT_EQ(view.IsEnabled(), scrolls) << height;
    EXPECT_EQ(bar.GetNode().IsActive(), scrolls) << height;
  }
}

TEST_F(ToolkitTest, AFollowerKeepsToItsTargetAndAnAspectToItsWidth) {
  auto& target = add("target", {100, 100}, {200, 50});
  auto& follower = add("follower", {0, 0}, {10, 10}).GetNode().Add<RectTransformFollower>();
  follower.Target = target.GetNode();
  follower.Padding = {20, 0};
  auto& aspect = add("aspect", {0, 0}, {10, 10}).GetNode().Add<PreserveAspectRatio_core>();
  aspect.AspectRatio = 2;
  target.GetRectangle().SetAnchoredPosition({300, 200});
  aspect.GetRectangle().SetWidth(80);
  wait(1.5);
  // The target's 200 plus the padding of 20, while the height has no padding.
  EXPECT_EQ(follower.GetRectangle().Size(), glm::vec2(220, 50));
  EXPECT_EQ(follower.GetTransform().Position(), target.GetTransform().Position());
  // The height follows from the width: 80 / 2 = 40.
  EXPECT_EQ(aspect.GetRectangle().Size(), glm::vec2(80, 40));

  follower.Mode = RectTransformFollower::FollowMode::WIDTH_ONLY;
  follower.SecondTarget = aspect.GetNode();
  wait(0.1);
  // 200 + 80 + 20 = 300. The height of 50 is left from before, since this mode doesn't touch it.
  EXPECT_EQ(follower.GetRectangle().Size(), glm::vec2(300, 50)) << "both targets and the padding";
}

TEST_F(ToolkitTest, TheViewForSmallScreensTakesOverAsTheOtherOneStands) {
  // The window's choice between its views depends on the size of the screen, so the large size
  // gets time to take effect before the window opens.
  scene.Service<engine::Screen>().SetSize({1920, 1080});
  canvas->GetNode().Add<MainCanvasManager>();
  wait(1.5);
  const auto addView = [&](const char* name) -> BaseMinimizedView& {
    return canvas->GetNode().AddChild(name).Add<BaseMinimizedView>();
  };
  auto& big = addView("big");
  auto& small = addView("small");
  MultipleViewsWindowController_core* window = nullptr;
  canvas->GetNode().AddChild("window", [&](Node& node) {
    window = &node.Add<MultipleViewsWindowController_core>();
    window->BigScreensWindowView = big;
    window->SmallScreensWindowView = small;
  });
  int closed = 0;
  window->Listen(window->OnClosed, [&](ViewController&) { ++closed; });
  window->Open(false);
  wait(1.5);
  scene.Service<engine::Screen>().SetSize({1000, 560});
  wait(1.5);
  EXPECT_EQ(small.ViewState(), ViewState::OPENED);
  EXPECT_EQ(big.ViewState(), ViewState::CLOSED);
  // The big view closes when the small one replaces it, but this must not reach those who listen
  // to the window.
  EXPECT_EQ(closed, 0) << "for everybody else the window is still open";
}

TEST_F(ToolkitTest, DecorationLeavesSlowDevices) {
  const FreshSettings settings;
  auto& quality = QualitySettings_core::Instance();
  quality.SetQualitySetting(QualitySetting_core::MEDIUM);
  // An invalid level is ignored and the previous one stays.
  quality.SetQualitySetting(QualitySetting_core::INVALID);
  EXPECT_EQ(quality.QualitySetting, QualitySetting_core::MEDIUM);
  for (const auto level : {QualitySetting_core::LOW, QualitySetting_core::MEDIUM, QualitySetting_core::HIGH}) {
    auto& node = scene.AddRoot("decoration");
    // The level has to be set before the component becomes active and compares it with the
    // quality.
    node.SetActive(false);
    node.Add<QualityDependentDisabler_core>().disableOnAndBelow = level;
    node.SetActive(true);
    // The quality is MEDIUM, so a limit of LOW lies below it and the node stays. Limits of MEDIUM
    // and HIGH include it and switch the node off.
    EXPECT_EQ(node.IsActive(), level == QualitySetting_core::LOW);
  }
  quality.ResetQualitySetting();
  EXPECT_EQ(quality.QualitySetting, QualitySetting_core::HIGH);
}

TEST_F(ToolkitTest, PicturesMakeNumbers) {
  auto& node = scene.AddRoot("number", [](engine::Node& made) {
    auto& number = made.Add<Digits>();
    for (int i = 0; i < 4; ++i) {
      number.NumberImages.emplace_back(made.AddChild("digit").Add<engine::PictureView>());
    }
  });
  auto& number = *node.Find<Digits>();
  const auto active = [&] {
    std::vector<bool> found;
    for (const auto& image : number.NumberImages) found.push_back(image->GetNode().IsActive());
    return found;
  };
  const glm::vec4 red(1, 0, 0, 1);
  number.SetColorInBrackets(red);
  number.SetText("3(5)");
  EXPECT_THAT(active(), testing::ElementsAre(true, true, true, true));
  EXPECT_EQ(number.NumberImages[0]->Color(), glm::vec4(1));
  // The brackets themselves have the colour too, not just the digit between them.
  for (int i = 1; i < 4; ++i) EXPECT_EQ(number.NumberImages[i]->Color(), red);

  number.SetNumber(12);
  EXPECT_THAT(active(), testing::ElementsAre(true, true, false, false));
  // The second image was red for the previous text, so each new text has to set the colours again.
  EXPECT_EQ(number.NumberImages[1]->Color(), glm::vec4(1));
  // Eight letters don't fit into four images. The text is refused as a whole, and the 12 stays
  // visible.
  number.SetText("too long");
  EXPECT_THAT(active(), testing::ElementsAre(true, true, false, false));
  number.Clear();
  EXPECT_THAT(active(), testing::ElementsAre(false, false, false, false));
  // After Clear() there is no number, which -1 stands for.
  EXPECT_EQ(number.GetNumber(), -1);
}
