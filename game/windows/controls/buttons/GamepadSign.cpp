#include "game/windows/controls/buttons/GamepadSign.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutElement.h"
#include "game/windows/controls/buttons/CustomInteractabilityElement_core.h"
#include "game/windows/input/GamepadMapCursorController_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

namespace {

constexpr const char* PictureName = "GamepadSign";
constexpr float SignSize = 42;
constexpr float Margin = 4;
constexpr float RingWidth = 6;
/// Pop-ups lie on 1000.
constexpr int AboveAll = 1100;

}  // namespace

void GamepadSign::OnLateUpdate() {
  const auto isAvailable = [](const engine::Node& control) {
    const auto* availability = control.Find<CustomInteractabilityElement_core>();
    return !availability || availability->IsCustomInteractable();
  };
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto* selected = input.CurrentSelectedComponent();
  const auto* popUp = PopUpWindow::GetFirstActivePopupInstance();
  const bool isCovered = popUp && !GetNode().IsBelow(popUp->GetNode());
  const bool isSeen = input.CurrentControllType() == ControllType::CONTROLLER && !isCovered && isAvailable(GetNode()) &&
                      !(selected && &selected->GetNode() == &GetNode()) && !(FirstChoice && isAvailable(*FirstChoice));
  engine::Node& picture = *GetNode().FindChild(PictureName);
  if (picture.IsSwitchedOn() != isSeen) picture.SetActive(isSeen);
}

std::optional<glm::vec2> SignOfConfirm::findPlace() {
  const auto& input = PadlinkDozezInputManager::Instance();
  if (input.CurrentControllType() != ControllType::CONTROLLER) return {};
  if (const auto* selected = input.CurrentSelectedComponent(); selected && selected->IsActive()) {
    // A selected card has left its place, and its frame with it.
    const auto* frame = selected->GetNode().FindChild("Selection");
    const auto* place = engine::Rectangle::Find(frame ? *frame : selected->GetNode());
    const auto* canvas = selected->GetNode().FindAbove<engine::Canvas>();
    if (!place || !canvas || !selected->CanBeClicked || !input.ShouldShowSelection()) return {};
    const auto area = place->LocalRect();
    return canvas->ToScreen(place->PointToWorld({area.Min + selected->SignCorner * area.Size, 0}));
  }
  const auto& cursor = input.GamepadMapCursorController;
  if (!cursor || !cursor->IsCursorActive()) return {};
  return cursor->GetSignPosition();
}

void SignOfConfirm::OnLateUpdate() {
  const auto place = findPlace();
  if (Picture->GetNode().IsActive() != place.has_value()) Picture->GetNode().SetActive(place.has_value());
  if (place) Picture->GetTransform().SetPosition({*place, 0});
}

void AddSignOfConfirm(engine::Node& screen) {
  engine::Node& layer = look::AddLayer(screen, "SignOfConfirm");
  layer.Add<engine::Canvas>().SetSortOrder(AboveAll);
  auto& sign = layer.Add<SignOfConfirm>();
  sign.Picture = AddGamepadPicture(layer, "XboxOne_A", {0.5f, 0.5f});
  sign.Picture->GetNode().SetActive(false);
}

engine::PictureView& AddGamepadPicture(engine::Node& node, std::string_view button, const glm::vec2& corner,
                                       const glm::vec2& offset) {
  auto& ground = look::AddPicture(node, PictureName, "circle");
  ground.SetTakesHits(false);
  ground.SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.8f));
  ground.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& place = ground.GetRectangle();
  place.SetAnchors(corner, corner);
  place.SetSizeDelta(glm::vec2(SignSize));
  place.SetAnchoredPosition(offset);
  auto& picture = look::AddPicture(ground.GetNode(), "Button", button);
  picture.SetTakesHits(false);
  picture.GetRectangle().Stretch(glm::vec4(Margin));
  return ground;
}

engine::PictureView& AddGamepadSign(engine::Node& control, std::string_view button, const glm::vec2& corner) {
  auto& picture = AddGamepadPicture(control, button, corner);
  control.Add<GamepadSign>();
  return picture;
}

engine::PictureView& AddHoldRing(engine::Node& control) {
  auto& ring = look::AddPicture(*control.FindChild(PictureName), "Hold", "XboxOne_Hold");
  ring.SetTakesHits(false);
  ring.GetRectangle().Stretch(glm::vec4(-RingWidth));
  return ring;
}

}  // namespace game
