#pragma once

#include "game/gameplay/board/camera/BoardGround.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/controller/board/IBoardView.h"

namespace game {

/// The board on the table: the painted map with its provinces. What can be clicked lies on its canvas.
class BoardView : public engine::Component, public IBoardView {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<PaintedBoard> Map;
  engine::Ref<BoardGround> Ground;
  engine::Ref<BoardCanvas> Canvas;

  void Setup() override;
  glm::vec3 PositionOf(Entity place) const override;

private:
  void showStart(const BoardTag& board, const GameModel& model);
};

}  // namespace game
