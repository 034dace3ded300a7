#pragma once

#include "game/gameplay/board/camera/BoardCamera.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/controller/board/IBoardView.h"

namespace game {

/// The board on the table: the painted map with its provinces. What can be clicked lies on its canvas.
class BoardView : public engine::Component, public IBoardView {
public:
  engine::Ref<BoardCamera> Camera;
  engine::Ref<PaintedBoard> Map;
  engine::Ref<BoardGround> Ground;
  engine::Ref<BoardCanvas> Canvas;

  void Setup() override;
  glm::vec3 PositionOf(Entity place) const override;
};

}  // namespace game
