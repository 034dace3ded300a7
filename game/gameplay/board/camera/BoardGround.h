#pragma once

#include "engine/interface/FingerHandler.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

class BoardCanvas;

/// The parent of everything on the board. It moves and zooms the camera when the user drags, pinches or turns the mouse
/// wheel anywhere on the board.
class BoardGround : public engine::Component,
                    public engine::DragPreparationHandler,
                    public engine::DragHandler,
                    public engine::ScrollHandler,
                    public engine::PointerClickHandler,
                    public engine::FingerHandler {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<BoardCanvas> Places;
  /// The lowest element of the board. It gets the clicks that hit nothing else.
  engine::Ref<engine::Node> Surface;
  /// Raised when the player has clicked on the board and no other element has handled the click. `point` is in board
  /// units.
  engine::Event<void(glm::vec2 point)> Clicked;

  /// While two fingers are on the board, neither of them clicks on anything.
  void OnDragPrepared(engine::Pointer& pointer) override;
  void OnDragged(engine::Pointer& pointer) override;
  void OnDragEnded(engine::Pointer& pointer) override;
  void OnScroll(engine::Pointer& pointer) override { Camera->Zoom(pointer.Scroll.y, pointer.Position); }
  void OnPointerClick(engine::Pointer& pointer) override;
  /// Moves a touch to the nearest place that can be chosen, if the touch itself hits nothing that can be chosen. Places
  /// are smaller than a fingertip.
  void OnFingerAimed(engine::Pointer& finger) override;

private:
  /// Another finger that is on the board at the same time; null if there is none.
  engine::Pointer* findOther(const engine::Pointer& finger) const;

  /// Whether two fingers have moved the board since a finger was put on it first.
  bool wasPinched = false;
};

}  // namespace game
