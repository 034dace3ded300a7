#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/interface/PictureView.h"

namespace game {

/// Shows on a control which gamepad button presses it, while a gamepad is in use and the control is available. The sign
/// is hidden while the control is selected, since the Confirm button presses the control then.
class GamepadSign : public engine::Component {
public:
  /// Another control with the same gamepad button. While the other control is available, the button presses that
  /// control, and this sign is hidden.
  engine::Ref<engine::Node> FirstChoice;

protected:
  void OnDisabled() override;
  void OnLateUpdate() override;
};

/// Shows the Confirm button of the gamepad at the element that this button would choose now, in a window or on the
/// board. The sign is hidden while no gamepad is in use. In windows, the sign stands at a corner where it covers no
/// text and no other sign.
class SignOfConfirm : public engine::Component {
public:
  engine::Ref<engine::PictureView> Picture;

protected:
  void OnLateUpdate() override;

private:
  /// The middle of the sign, in pixels of the screen. Empty while the sign is hidden.
  std::optional<glm::vec2> findPlace() const;
  /// The corner of `area` where the sign covers nothing, as parts of its size from 0 to 1. Returns `usual` if the sign
  /// covers nothing there, or if it would cover something at every corner.
  glm::vec2 findCorner(const engine::Canvas& canvas, const engine::Rect& area, const glm::vec2& usual) const;

  /// The scene's revision at the last update. The place is only searched again when something has changed.
  uint64_t seenRevision = 0;
};

/// Adds the SignOfConfirm, above all windows of the screen.
void AddSignOfConfirm(engine::Node& screen);

/// Adds the picture of a gamepad button at a corner of the node, given in parts of its size from 0 to 1. The
/// caller has to show the picture while a gamepad is in use.
engine::PictureView& AddGamepadPicture(engine::Node& node, std::string_view button, const glm::vec2& corner,
                                       const glm::vec2& offset = glm::vec2(0));
engine::PictureView& AddGamepadSign(engine::Node& control, std::string_view button, const glm::vec2& corner);
/// Adds a ring around the sign of a control whose button has to be held. The sign must be there already.
engine::PictureView& AddHoldRing(engine::Node& control);

}  // namespace game
