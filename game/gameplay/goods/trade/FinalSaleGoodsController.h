#pragma once

#include "game/gameplay/controller/windows/IFinalWindows.h"

namespace game {

/// The window about the sale of all goods at the end of the game, with a row for each player.
class FinalSaleGoodsController : public IFinalSaleGoodsController {
public:
  engine::Ref<engine::Node> Rows;

  void Open(bool animating) override;
  void Refresh() override;
};

void AddFinalSaleWindow(engine::Node& screen);

}  // namespace game
