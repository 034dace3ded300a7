/*
 * Tests controls that react to a gamepad, the matching of picture sizes between interface and
 * world, and a marker for an element out of view. The tests build the nodes, connect them to the
 * components by hand and read back widths, activity and selection. Input goes in through frame,
 * which also gives the components a chance to react, while takeGamepad and move change between
 * gamepad and pointer.
 */
#include "engine/graphics/Camera.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/interface/Button.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/tabs/HorizontalPicker.h"
#include "game/windows/input/ChangeDropdownOnGamepad.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "kit/controls/input/SelectableHorizontalPicker.h"
#include "kit/controls/places/TransformHelper_core.h"
#include "kit/controls/scrolling/ScrollRectElementAlwaysSeen_core.h"
#include "kit/controls/tabs/ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core.h"
#include "tests/game/windows/GamepadControlsTest.h"

using namespace game;
using engine::GamepadAxisEvent;
using engine::Node;

TEST_F(GamepadControlsTest, TheRightStickPagesThroughAPicker) {
  Node& view = box("view", {0, 0}, {300, 100});
  auto& scroll = view.Add<engine::ScrollView>();
  scroll.SetContent(add(view, "row", {0, 0}, {900, 100}).GetNode());
  auto& picker = view.Add<HorizontalPicker>();
  picker.ScrollRect = scroll;
  for (int count = 0; count < 3; ++count) {
    Node& element = scene.AddRoot("element");
    engine::Rectangle::Of(element).SetSizeDelta({100, 100});
    element.Add<engine::Button>();
    element.Add<SelectableComponentUI>();
    picker.AddElement(element);
  }
  view.Add<SelectableHorizontalPicker>();
  Node& left = box("left", {0, 200}, {10, 10});
  Node& right = box("right", {0, 200}, {10, 10});
  auto& arrows = view.Add<ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core>();
  arrows.Picker = picker;
  arrows.ScrollbarLeftIndicator = left;
  arrows.ScrollbarRightIndicator = right;

  takeGamepad();
  const auto page = [&](float way) {
    // Three frames of a held stick and one at rest make a single page. Without the return to 0,
    // the next call would continue the same hold.
    for (const float stick : {way, way, way, 0.f}) frame(GamepadAxisEvent{1, SDL_CONTROLLER_AXIS_RIGHTX, stick});
    return picker.CurrentElementID();
  };
  EXPECT_EQ(page(1), 1) << "however long it is held";
  EXPECT_EQ(&manager.CurrentSelectedComponent()->GetNode(), picker.CurrentElement());
  // Element 1 lies between 0 and 2, so there is something to scroll to on both sides. At element 2
  // the right arrow goes away.
  EXPECT_TRUE(left.IsActive() && right.IsActive());
  EXPECT_EQ(page(1), 2);
  // There is no element 3, so paging stops at the last one instead of starting again at 0.
  EXPECT_EQ(page(1), 2);
  EXPECT_TRUE(left.IsActive() && !right.IsActive());
  EXPECT_EQ(page(-1), 1);
}

TEST_F(GamepadControlsTest, ADropDownHasAnotherLookForGamepads) {
  auto& label = add("frame", {0, 0}, {100, 20}).GetNode().AddChild("label").Add<engine::Label>();
  Node& arrow = box("arrow", {0, 0}, {10, 10});
  Node& adjusted = box("adjusted", {0, 0}, {50, 10});
  Node& normal = box("normal", {0, 0}, {60, 10});
  Node& wide = box("wide", {0, 0}, {90, 10});
  scene.AddRoot("look", [&](Node& made) {
    auto& look = made.Add<ChangeDropdownOnGamepad>();
    look.Label = label;
    look.Arrow = arrow;
    look.Adjusted = adjusted;
    look.NormalPattern = normal;
    look.GamepadPattern = wide;
  });
  // The width comes from the pattern in use, 60 from normal or 90 from wide, and no longer from
  // the 50 the node was made with.
  EXPECT_EQ(engine::Rectangle::Of(adjusted).Width(), 60);
  takeGamepad();
  EXPECT_EQ(engine::Rectangle::Of(adjusted).Width(), 90);
  EXPECT_FALSE(arrow.IsActive());
  EXPECT_EQ(label.Style().Alignment, engine::TextAlignment::MiddleCenter);
  // A movement of the pointer ends the use of the gamepad and brings the normal look back.
  move({300, 300});
  EXPECT_TRUE(arrow.IsActive());
}

TEST_F(GamepadControlsTest, APictureOfTheInterfaceIsAsHighAsOneOfTheWorld) {
  scene.Service<engine::Pictures>().Add("coin", engine::Image({50, 80}));
  auto& camera = scene.AddRoot("camera").Add<engine::Camera>();
  camera.SetOrthographic(3);
  auto& sprite = scene.AddRoot("sprite").Add<engine::WorldPicture>();
  sprite.SetPicture("coin");
  sprite.GetTransform().SetLocalScale(glm::vec3(2));
  auto& scaler = canvas->GetNode().Add<engine::CanvasScaler>();
  auto& image = box("image", {0, 0}, {100, 100}).Add<engine::PictureView>();

  // Returns the height of the image, taken from its corners, and that of the sprite on the screen.
  // For the sprite, half its scaled height is projected above and below the origin, which turns
  // world units into those of the screen.
  const auto heights = [&] {
    const auto corners = image.GetRectangle().WorldCorners();
    const float half = sprite.Size().y * sprite.GetTransform().LocalScale().y / 2;
    return glm::vec2(corners[1].y - corners[0].y,
                     camera.WorldToScreen({0, half, 0}).y - camera.WorldToScreen({0, -half, 0}).y);
  };
  TransformHelper_core::AdjustScaleOfImageToMatchSpriteRenderer(image, sprite, camera, scaler);
  EXPECT_NEAR(heights().x, heights().y, 0.01);
  // This breaks the match just made, so that the second call has a difference to remove, this time
  // by scaling the sprite.
  image.GetRectangle().SetLocalScale(glm::vec3(0.3f));
  TransformHelper_core::AdjustScaleOfSpriteRendererToMatchImage(sprite, image, camera, scaler);
  EXPECT_NEAR(heights().x, heights().y, 0.01);
}

TEST_F(GamepadControlsTest, AMarkerStandsForWhatIsOutOfSight) {
  Node& left = box("left", {0, 100}, {20, 20});
  Node& view = box("view", {500, 0}, {100, 100});
  Node& element = add(view, "element", {0, 130}, {10, 10}).GetNode();
  auto& marker = scene.AddRoot("marker").Add<ScrollRectElementAlwaysSeen_core>();
  marker.ScrollRect = view;
  marker.ElementInScrollRect = element;
  marker.GameObjectWhenElementNotVisible = left;
  for (const auto& [least, isShown] : {std::pair{20.f, true}, std::pair{40.f, false}}) {
    // The element begins at 130 and the view ends at 100, which leaves a distance of 30. The
    // marker shows when the distance is beyond this value, so it does for 20 and doesn't for 40.
    marker.MaximumDistanceForGameObjectToShow = least;
    frame();
    EXPECT_EQ(left.IsActive(), isShown) << least;
  }
}
