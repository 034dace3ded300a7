#pragma once

#include "engine/interface/FingerHandler.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

class BoardCanvas;

/// Holds everything on the board, and hands the ways of mouse and fingers to the camera, wherever they begin.
class BoardGround : public engine::Component,
                    public engine::DragHandler,
                    public engine::ScrollHandler,
                    public engine::PointerClickHandler,
                    public engine::FingerHandler {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<BoardCanvas> Places;
  /// What lies under everything.
  engine::Ref<engine::Node> Surface;
  /// On nothing that wants a click itself, at that point of the board.
  engine::Event<void(glm::vec2 point)> Clicked;

  void OnDragged(engine::Pointer& pointer) override;
  void OnDragEnded(engine::Pointer& pointer) override;
  void OnScroll(engine::Pointer& pointer) override { Camera->Zoom(pointer.Scroll.y, pointer.Position); }
  void OnPointerClick(engine::Pointer& pointer) override;
  /// Places are smaller than a fingertip: of what can be chosen now, it means what lies nearest.
  void OnFingerAimed(engine::Pointer& finger) override;

private:
  /// Another finger on the board.
  const engine::Pointer* findOther(const engine::Pointer& finger) const;
};

}  // namespace game
