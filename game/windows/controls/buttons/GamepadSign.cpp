#include "game/windows/controls/buttons/GamepadSign.h"

#include "engine/interface/LayoutElement.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr const char* PictureName = "GamepadSign";
constexpr float SignSize = 42;
constexpr float Margin = 4;
constexpr float RingWidth = 6;

}  // namespace

void GamepadSign::OnEnabled() {
  auto& input = PadlinkDozezInputManager::Instance();
  const auto refresh = [this](ControllType type) {
    GetNode().FindChild(PictureName)->SetActive(type == ControllType::CONTROLLER);
  };
  ListenWhileEnabled(input.OnControllTypeChanged, refresh);
  refresh(input.CurrentControllType());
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
