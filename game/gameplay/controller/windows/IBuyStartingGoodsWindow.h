#pragma once

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The window where players buy the goods that they start with.
class IBuyStartingGoodsWindow : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void()> OnGoodsChanged;

  virtual void Setup(int32_t freeSpace, int32_t coins) = 0;
  virtual GoodsArray SelectedGoods() const = 0;
  virtual int32_t GetStorageSpaceTaken() const = 0;
  virtual int32_t GetCurrentCost() const = 0;
  virtual void ResetGoods() = 0;
};

struct IBuyStartingGoodsWindow::StandIn : ChoiceWindowStandIn<IBuyStartingGoodsWindow> {
  void Setup(int32_t, int32_t) override {}
  GoodsArray SelectedGoods() const override { return {}; }
  int32_t GetStorageSpaceTaken() const override { return 0; }
  int32_t GetCurrentCost() const override { return 0; }
  void ResetGoods() override {}
};

}  // namespace game
