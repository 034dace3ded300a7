#pragma once

#include <vector>

#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/board/provinces/ProvinceSign.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"

namespace game {

class BoardTag;

/// Everything that lies on the map: the lines, cities and signs of provinces of the game. What is clicked is told to
/// the input states.
class BoardCanvas : public engine::Component, public IBoardCanvas {
public:
  engine::Event<void(Entity province)> ProvinceSignClicked;

  void Setup(const BoardTag& board);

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
