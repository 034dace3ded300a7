#pragma once

#include "engine/graphics/Camera.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/ICameraLocker_core.h"

namespace game {

/// Looks straight down on the board. Dragging moves it, the wheel goes nearer to what is under the pointer.
class BoardCamera : public engine::Component, public ICameraControllerBase {
public:
  engine::Ref<engine::Camera> Camera;
  /// Half of what is seen from top to bottom, in board units.
  float Nearest = 7;

  /// The whole board is seen at first, and the camera never leaves it.
  void SetBounds(const glm::vec2& halfSize);
  void InjectCameraLocker(ICameraLocker_core& value) override { locker = &value; }
  void MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) override;

  void Drag(const glm::vec2& pixels);
  void Zoom(float lines, const glm::vec2& pixel);

private:
  bool isLocked() const { return locker && locker->ShouldCameraBeLocked(); }
  void place(glm::vec2 middle, float halfHeight);
  float farthest() const { return bounds.y * 1.15f; }

  glm::vec2 bounds{1};
  ICameraLocker_core* locker = nullptr;
};

/// Lies under everything on the board and hands the pointer's ways to the camera.
class BoardGround : public engine::Component,
                    public engine::DragHandler,
                    public engine::ScrollHandler,
                    public engine::PointerClickHandler {
public:
  engine::Ref<BoardCamera> Camera;
  engine::Event<void()> Clicked;

  void OnDragged(engine::Pointer& pointer) override { Camera->Drag(pointer.Moved); }
  void OnScroll(engine::Pointer& pointer) override { Camera->Zoom(pointer.Scroll.y, pointer.Position); }
  void OnPointerClick(engine::Pointer& pointer) override;
};

}  // namespace game
