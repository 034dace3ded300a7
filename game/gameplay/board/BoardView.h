#pragma once

#include <vector>

#include "game/gameplay/board/camera/BoardCamera.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardView.h"

namespace game {

class BoardTag;

/// The board on the table: the painted map, and on it the lines, cities and provinces of the game. What is clicked is
/// told to the input states.
class BoardView : public engine::Component, public IBoardView, public IBoardCanvas {
public:
  engine::Ref<BoardCamera> Camera;
  engine::Ref<PaintedBoard> Map;
  engine::Ref<BoardGround> Ground;
  /// Everything that lies on the map.
  engine::Ref<engine::Node> Places;

  void Setup() override;
  glm::vec3 PositionOf(Entity place) const override;

  void Refresh() override;
  void RequestRefresh() override { isRefreshRequested = true; }
  void CancelRefresh() override { isRefreshRequested = false; }
  void RefreshCities() override;

protected:
  void OnLateUpdate() override;

private:
  void addLines(const BoardTag& board);
  void addCities(const BoardTag& board);
  void addProvinces(const BoardTag& board);

  std::vector<engine::Ref<LineView>> lines;
  std::vector<engine::Ref<CityView>> cities;
  std::vector<engine::Ref<ProvinceSign>> provinces;
  bool isRefreshRequested = false;
};

}  // namespace game
