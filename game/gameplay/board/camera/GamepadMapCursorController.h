#pragma once

#include "engine/interface/Canvases.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/GamepadMapCursorController_core.h"

namespace game {

/// A ring that the left stick moves over the board while a gamepad is led there. Confirm clicks what lies under it.
class GamepadMapCursorController : public GamepadMapCursorController_core {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<engine::Canvas> Board;
  engine::Ref<engine::PictureView> Cursor;

  bool IsCursorActive() const override { return Cursor->GetNode().IsActive(); }
  glm::vec2 GetCursorScreenPosition() const override { return position; }
  glm::vec3 GetCursorWorldPosition() const override { return {Camera->PointAt(position), 0}; }
  void ResetCursorPosition() override;
  void MoveTo(const glm::vec2& pixel) { position = pixel; }
  /// What it points at.
  engine::Hit Target() const;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool isFocusedOnMap() const;
  void move();
  void onButtonDown(ActionType action);

  glm::vec2 position{0};
  bool isHovering = false;
};

void AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera, engine::Canvas& board);

}  // namespace game
