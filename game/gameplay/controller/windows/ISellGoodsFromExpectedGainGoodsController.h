#pragma once

#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window that asks whether a good shall be kept or sold at once.
class ISellGoodsFromExpectedGainGoodsController : public ViewController {
public:
  engine::Event<void()> OnKeepClicked;
  engine::Event<void()> OnSellClicked;

  void Refresh(bool /*animating*/) override {}
  virtual void Setup(ForumTileType /*tile*/, const GoodTypeWithQuantity& /*good*/, int32_t /*coins*/) {}
  virtual void SetKeebButtonInteractability(bool /*interactable*/) {}
};

}  // namespace game
