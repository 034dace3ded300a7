#pragma once

#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window where players buy the goods that they start with.
class IBuyStartingGoodsWindow : public ViewController {
public:
  engine::Event<void()> OnGoodsChanged;

  void Refresh(bool /*animating*/) override {}
  virtual void Setup(int32_t /*freeSpace*/, int32_t /*coins*/) {}
  virtual GoodsArray SelectedGoods() const { return {}; }
  virtual int32_t GetStorageSpaceTaken() const { return 0; }
  virtual int32_t GetCurrentCost() const { return 0; }
  virtual void ResetGoods() {}
};

}  // namespace game
