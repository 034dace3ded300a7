#pragma once

#include "game/gameplay/controller/windows/IFinalWindows.h"

namespace game {

/// At the end of the game all goods are sold. Each player has a row that says which, and for how much.
class FinalSaleGoodsController : public IFinalSaleGoodsController {
public:
  engine::Ref<engine::Node> Rows;

  void Open(bool animating) override;
  void Refresh() override;
};

void AddFinalSaleWindow(engine::Node& screen);

}  // namespace game
