#pragma once

#include <vector>

#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"

namespace game {

class BoardTag;
class ProvinceTokenViewController;

/// What the player moves on: the lines and cities of the game. What is clicked is told to the input states.
class BoardCanvas : public engine::Component, public IBoardCanvas {
public:
  engine::Ref<ProvinceTokenViewController> Provinces;

  void Setup(const BoardTag& board);

  IProvinceBonusToken& GetProvinceBonusToken(Entity province) override;

  void Refresh() override;
  void RequestRefresh() override { isRefreshRequested = true; }
  void CancelRefresh() override { isRefreshRequested = false; }
  void RefreshCities() override;

protected:
  void OnLateUpdate() override;

private:
  void addLines(const BoardTag& board);
  void addCities(const BoardTag& board);

  std::vector<engine::Ref<LineView>> lines;
  std::vector<engine::Ref<CityView>> cities;
  bool isRefreshRequested = false;
};

}  // namespace game
