#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/interface/PictureView.h"

namespace game {

/// Shows on a control which button of the gamepad does the same, while a gamepad is in use and the control available.
/// While it is selected, Confirm does.
class GamepadSign : public engine::Component {
public:
  /// While this control is available, the button means it instead.
  engine::Ref<engine::Node> FirstChoice;

protected:
  void OnLateUpdate() override;
};

/// Stands at whatever Confirm chooses now, in windows and on the board, while a gamepad is in use. In windows it takes
/// a corner where it covers no text and no other sign.
class SignOfConfirm : public engine::Component {
public:
  engine::Ref<engine::PictureView> Picture;

protected:
  void OnLateUpdate() override;

private:
  /// In pixels.
  std::optional<glm::vec2> findPlace() const;
  /// Of what is selected, from 0 to 1. The usual one where none is free.
  glm::vec2 findCorner(const engine::Canvas& canvas, const engine::Rect& area, const glm::vec2& usual) const;

  /// What it has looked at last.
  uint64_t seenRevision = 0;
};

/// Above all windows of that screen.
void AddSignOfConfirm(engine::Node& screen);

/// The picture alone, over that corner of the node. Whoever adds it says when it is seen.
engine::PictureView& AddGamepadPicture(engine::Node& node, std::string_view button, const glm::vec2& corner,
                                       const glm::vec2& offset = glm::vec2(0));
engine::PictureView& AddGamepadSign(engine::Node& control, std::string_view button, const glm::vec2& corner);
/// Around the sign of a control whose button has to be held.
engine::PictureView& AddHoldRing(engine::Node& control);

}  // namespace game
