#pragma once

#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window that asks the player whether he keeps a gained good or sells it at once.
class ISellGoodsFromExpectedGainGoodsController : public ViewController {
public:
  struct StandIn;

  engine::Event<void()> OnKeepClicked;
  engine::Event<void()> OnSellClicked;

  virtual void Setup(ForumTileType tile, const GoodTypeWithQuantity& good, int32_t coins) = 0;
  virtual void SetKeebButtonInteractability(bool interactable) = 0;
};

struct ISellGoodsFromExpectedGainGoodsController::StandIn : ISellGoodsFromExpectedGainGoodsController {
  void Setup(ForumTileType, const GoodTypeWithQuantity&, int32_t) override {}
  void SetKeebButtonInteractability(bool) override {}
};

}  // namespace game
