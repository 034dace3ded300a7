#pragma once

#include "engine/interface/Canvases.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/GamepadMapCursorController_core.h"

namespace game {

class BoardCanvas;
class LineView;

/// The colour of the ring around a place that can be chosen.
constexpr glm::vec4 ColorOfSelectedPlace = ColorExtender::FromBytes(102, 160, 29);

/// The gamepad's cursor on the board: a ring that the left stick moves. The button Confirm clicks on what is below the
/// cursor. The cursor stays at its place on the board while the camera moves, but never leaves the screen.
class GamepadMapCursorController : public GamepadMapCursorController_core {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<engine::Canvas> Board;
  engine::Ref<BoardCanvas> Places;
  engine::Ref<engine::PictureView> Cursor;
  /// The dot in the middle of the ring. It is hidden while the cursor is over something that can be chosen.
  engine::Ref<engine::PictureView> Dot;

  bool IsCursorActive() const override { return Cursor->GetNode().IsActive(); }
  glm::vec2 GetCursorScreenPosition() const override;
  glm::vec3 GetCursorWorldPosition() const override { return {place, 0}; }
  std::optional<glm::vec2> GetSignPosition() const override;
  void ResetCursorPosition() override;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  /// What a press on Confirm would click.
  struct Target {
    engine::Hit Hit;
    /// The place, line or province that the click would choose. Null if the player can't choose anything there now.
    engine::Node* Choice = nullptr;
  };

  bool isFocusedOnMap() const;
  Target findTarget() const;
  void move();
  void show();
  void pointAt(engine::Ref<LineView> line);
  void onButtonDown(ActionType action);

  /// The cursor's place on the board, in board units.
  glm::vec2 place{0};
  engine::Ref<LineView> pointedAt;
  bool isHovering = false;
};

GamepadMapCursorController& AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera,
                                                engine::Canvas& board);

}  // namespace game
