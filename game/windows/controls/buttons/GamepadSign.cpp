/*
 * Shows pictures of gamepad buttons in two ways: as signs fixed to controls, and as one Confirm
 * sign that moves to the selected element or to the map cursor. A fixed sign decides in each late
 * update whether it is seen. The Confirm sign works in screen pixels: it takes the area of the
 * selected element, tries corners of it against the texts and signs drawn there, and moves to the
 * one it finds. The functions at the end build the pictures that both components switch on and
 * off.
 */
#include "game/windows/controls/buttons/GamepadSign.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvases.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/RectangleMask.h"
#include "engine/scene/Scene.h"
#include "game/windows/controls/buttons/CustomInteractabilityElement_core.h"
#include "game/windows/input/GamepadMapCursorController_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

namespace {

// The link between the parts: GamepadSign and AddHoldRing find the picture by this name, and
// coversText recognises signs by it.
constexpr const char* PictureName = "GamepadSign";
constexpr float SignSize = 42;
constexpr float Margin = 4;
constexpr float RingWidth = 6;
/// Sort order of the sign's canvas. It is above pop-ups, which have 1000.
constexpr int AboveAll = 1100;
/// The corners of an element to try, in this order, when the usual one is covered.
constexpr glm::vec2 Places[] = {{1, 0}, {1, 1}, {0, 1}, {0, 0}, {1, 0.5f}, {0, 0.5f}};
/// How much of a line's height and of a sign's radius counts when the two are checked for an overlap. The rest is
/// nearly empty: letters don't fill their line, and the edge of a sign is thin.
constexpr float Core = 0.8f;

/// A circle on the screen, in pixels.
struct Circle {
  glm::vec2 Center;
  float Radius;
};

// Converts only two opposite corners, which presumes that the element isn't rotated on the screen.
engine::Rect toScreen(const engine::Canvas& canvas, const engine::Rectangle& place, const engine::Rect& area) {
  const glm::vec2 low = canvas.ToScreen(place.PointToWorld({area.Min, 0}));
  return {low, canvas.ToScreen(place.PointToWorld({area.Max(), 0})) - low};
}

bool touches(const Circle& sign, const engine::Rect& area) {
  const glm::vec2 margin = area.Size * glm::vec2(0, 1 - Core) * 0.5f;
  const glm::vec2 nearest = glm::clamp(sign.Center, area.Min + margin, area.Max() - margin);
  return glm::distance(nearest, sign.Center) < sign.Radius * Core;
}

/// Whether the sign covers a text or another sign, on this canvas or on one below it. `covers` is the result for the
/// canvases below. Texts and signs behind a window don't count.
bool coversText(const Circle& sign, const engine::CanvasContent& content, bool covers) {
  for (const auto& shown : content.Graphics) {
    const auto& place = shown.What->GetRectangle();
    const auto* mask = shown.Mask < 0 ? nullptr : content.Masks[static_cast<size_t>(shown.Mask)].Area;
    // A graphic can't be covered where its mask hides it, so it is left out if the sign doesn't
    // reach the mask's area.
    const bool isCutOff = mask && !touches(sign, toScreen(*content.Canvas, mask->GetRectangle(), mask->Area()));
    if (isCutOff || shown.GroupAlpha * shown.What->Alpha() == 0) continue;
    const auto touchesPart = [&](const engine::Rect& area) {
      return touches(sign, toScreen(*content.Canvas, place, area));
    };
    if (auto* label = dynamic_cast<engine::Label*>(shown.What)) {
      // Tested line by line, so that the empty space beside a short line counts as free.
      covers |= std::ranges::any_of(label->Layout().Lines(), touchesPart, &engine::TextLine::Area);
    } else if (shown.What->GetNode().Name == PictureName) {
      covers |= touchesPart(place.LocalRect());
    } else if (covers && shown.What->TakesHits()) {
      // This graphic hides what was found so far, but only if the whole sign lies within it. With
      // the middle at (100, 100) and a radius of 20, both (80, 80) and (120, 120) must be inside;
      // otherwise the earlier overlap still shows and the result stays true.
      const auto area = toScreen(*content.Canvas, place, place.LocalRect());
      covers = !area.Contains(sign.Center - sign.Radius) || !area.Contains(sign.Center + sign.Radius);
    }
  }
  return covers;
}

}  // namespace

// Hides the picture here, since a disabled component no longer updates it.
void GamepadSign::OnDisabled() {
  GetNode().FindChild(PictureName)->SetActive(false);
}

void GamepadSign::OnLateUpdate() {
  const auto isAvailable = [](const engine::Node& control) {
    const auto* availability = control.Find<CustomInteractabilityElement_core>();
    // A control without this component can't be marked, and counts as available.
    return !availability || availability->IsCustomInteractable();
  };
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto* selected = input.CurrentSelectedComponent();
  const auto* popUp = PopUpWindow::GetFirstActivePopupInstance();
  // A pop-up covers the signs outside it, but not those on its own controls.
  const bool isCovered = popUp && !GetNode().IsBelow(popUp->GetNode());
  const bool isSeen = input.CurrentControllType() == ControllType::CONTROLLER && !isCovered && isAvailable(GetNode()) &&
                      !(selected && &selected->GetNode() == &GetNode()) && !(FirstChoice && isAvailable(*FirstChoice));
  engine::Node& picture = *GetNode().FindChild(PictureName);
  if (picture.IsSwitchedOn() != isSeen) picture.SetActive(isSeen);
}

glm::vec2 SignOfConfirm::findCorner(const engine::Canvas& canvas, const engine::Rect& area,
                                    const glm::vec2& usual) const {
  const auto& contents = GetScene().Service<engine::Canvases>().Contents();
  // If the canvas isn't in the list, the loop below checks nothing, and the usual corner is taken
  // as long as it is on the screen.
  const auto own = std::ranges::find(contents, &canvas, &engine::CanvasContent::Canvas);
  const auto corners = Picture->GetRectangle().WorldCorners();
  const float radius = (corners[2].x - corners[0].x) / 2;
  const float margin = radius * Core;
  // The range for the sign's middle. A radius of 20 gives a margin of 16, so on a screen of 1920
  // by 1080 x runs from 16 to 1904 and y from 16 to 1064.
  const engine::Rect screen{glm::vec2(margin), glm::vec2(GetScene().Service<engine::Screen>().Size()) - 2 * margin};
  const auto isFree = [&](const glm::vec2& corner) {
    // For an area at (100, 200) with a size of (300, 80), the corner {1, 0} puts the middle at
    // (400, 200).
    const Circle sign{area.Min + corner * area.Size, radius};
    if (!screen.Contains(sign.Center)) return false;
    bool covers = false;
    // Checks this canvas and those above it, which belong to tooltips and pop-ups.
    for (auto content = own; content != contents.end(); ++content) {
      // The sign's own canvas is skipped, or the sign would find itself by its name and no corner
      // would be free. The result is handed from canvas to canvas, so a window higher up can still
      // hide an overlap found below.
      if (&content->Canvas->GetNode() != &GetNode()) covers = coversText(sign, *content, covers);
    }
    return !covers;
  };
  if (isFree(usual)) return usual;
  const auto* free = std::ranges::find_if(Places, isFree);
  return free == std::end(Places) ? usual : *free;
}

std::optional<glm::vec2> SignOfConfirm::findPlace() const {
  const auto& input = PadlinkDozezInputManager::Instance();
  if (input.CurrentControllType() != ControllType::CONTROLLER) return {};
  if (const auto* selected = input.CurrentSelectedComponent(); selected && selected->IsActive()) {
    // A selected card is raised, and its selection frame with it.
    const auto* frame = selected->GetNode().FindChild("Selection");
    const auto* place = engine::Rectangle::Find(frame ? *frame : selected->GetNode());
    // Climbs past nested canvases to one that stands apart, which findCorner then looks up among
    // the scene's canvases.
    const auto* canvas = selected->GetNode().FindAbove<engine::Canvas>();
    while (canvas && !canvas->StandsApart()) canvas = canvas->GetNode().Parent()->FindAbove<engine::Canvas>();
    // An active selection takes precedence: if it can't show the sign, the sign is hidden, and the
    // map cursor isn't asked.
    if (!place || !canvas || !selected->CanBeClicked || !input.ShouldShowSelection()) return {};
    const auto area = toScreen(*canvas, *place, place->LocalRect());
    return area.Min + findCorner(*canvas, area, selected->SignCorner) * area.Size;
  }
  const auto& cursor = input.GamepadMapCursorController;
  return cursor ? cursor->GetSignPosition() : std::nullopt;
}

void SignOfConfirm::OnLateUpdate() {
  const uint64_t revision = GetScene().Revision();
  if (std::exchange(seenRevision, revision) == revision) return;
  const auto place = findPlace();
  if (Picture->GetNode().IsActive() != place.has_value()) Picture->GetNode().SetActive(place.has_value());
  if (place) Picture->GetTransform().SetPosition({*place, 0});
}

void AddSignOfConfirm(engine::Node& screen) {
  engine::Node& layer = look::AddLayer(screen, "SignOfConfirm");
  layer.Add<engine::Canvas>().SetSortOrder(AboveAll);
  auto& sign = layer.Add<SignOfConfirm>();
  // OnLateUpdate uses Picture without a check, so it must be set before the first update.
  sign.Picture = AddGamepadPicture(layer, "XboxOne_A", {0.5f, 0.5f});
}

engine::PictureView& AddGamepadPicture(engine::Node& node, std::string_view button, const glm::vec2& corner,
                                       const glm::vec2& offset) {
  auto& ground = look::AddPicture(node, PictureName, "circle");
  // Lets clicks through to the control under the sign.
  ground.SetTakesHits(false);
  ground.SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.8f));
  // Keeps a layout on the node from arranging the sign among its other children.
  ground.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& place = ground.GetRectangle();
  // With both anchors at one point, the size delta is the whole size: 42 by 42, however large the
  // node is.
  place.SetAnchors(corner, corner);
  place.SetSizeDelta(glm::vec2(SignSize));
  place.SetAnchoredPosition(offset);
  auto& picture = look::AddPicture(ground.GetNode(), "Button", button);
  picture.SetTakesHits(false);
  // Leaves a rim of 4 on each side, so the button is 42 - 2 * 4 = 34 wide.
  picture.GetRectangle().Stretch(glm::vec4(Margin));
  ground.GetNode().SetActive(false);
  return ground;
}

engine::PictureView& AddGamepadSign(engine::Node& control, std::string_view button, const glm::vec2& corner) {
  // The picture comes first, because GamepadSign looks it up by name and expects to find it.
  auto& picture = AddGamepadPicture(control, button, corner);
  control.Add<GamepadSign>();
  return picture;
}

engine::PictureView& AddHoldRing(engine::Node& control) {
  auto& ring = look::AddPicture(*control.FindChild(PictureName), "Hold", "XboxOne_Hold");
  ring.SetTakesHits(false);
  // The negative margin lets the ring stand out by 6 on each side: 42 + 2 * 6 = 54 wide. As a
  // child of the sign, it is shown and hidden with it.
  ring.GetRectangle().Stretch(glm::vec4(-RingWidth));
  return ring;
}

}  // namespace game
