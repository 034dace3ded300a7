#include "game/online/menus/Forms.h"

#include "engine/interface/FlowGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/fields/ShowPasswordOnGamepad.h"
#include "game/windows/controls/fields/ShowsPasswordOnEnter.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float EyeSize = 44;

/// Adds an eye to the right end of a password field. The password is readable while the pointer is on the eye or the
/// gamepad's button is held.
void addEye(engine::TextField& field) {
  engine::Node& node = field.GetNode();
  auto& eye = look::AddPicture(node, "Eye", "ic_eye");
  eye.GetRectangle().SetAnchors({1, 0.5f}, {1, 0.5f});
  eye.GetRectangle().SetSizeDelta(glm::vec2(EyeSize));
  eye.GetRectangle().SetAnchoredPosition({-EyeSize * 0.75f, 0});
  auto& shows = node.Add<ShowsPasswordOnEnter>();
  shows.PasswordInputField = field;
  shows.ShowElement = eye.GetNode().Add<PointerHandlerInterceptor_core>();
  auto& byGamepad = node.Add<ShowPasswordOnGamepad>();
  byGamepad.PasswordInputField = field;
  byGamepad.GamepadIconInPassword = AddGamepadSign(eye.GetNode(), "XboxOne_Press_Right_Stick", {-0.4f, 0.5f});
  engine::Rectangle::Of(*node.FindChild("Opening")).Stretch({18, 6, 1.5f * EyeSize, 6});
}

}  // namespace

engine::Node& AddHalves(engine::Node& page) {
  engine::Node& halves = look::AddLayer(page, "Halves");
  halves.Add<engine::FlowGroup>().SetSpacing({48, FormGap});
  halves.Add<engine::SameTextSize>();
  return halves;
}

engine::Node& AddHalf(engine::Node& halves, std::string name, float width) {
  engine::Node& half = look::AddColumn(halves, std::move(name), FormGap);
  look::SetSize(half, width, -1);
  look::Stretch(half, engine::Horizontal);
  return half;
}

CustomInputField_core& AddField(engine::Node& column, std::string name, std::string_view key,
                                engine::TextField::Content content) {
  auto& field = look::AddTextField(column, std::move(name), key);
  field.SetContentType(content);
  look::SetSize(field.GetNode(), -1, look::ControlHeight);
  if (content == engine::TextField::Content::Password) addEye(field);
  return dynamic_cast<CustomInputField_core&>(field);
}

}  // namespace game
