#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

struct GoodSelection {
  std::string Title{};
  std::string Information{};
  GoodsArray Offer{};
  int32_t ExpectedCount = 0;
  bool ShowCantUndoNote = false;
  /// Whether exactly ExpectedCount goods must be chosen. Otherwise fewer will do.
  bool ExactCount = true;
  /// The warning that the window shows in place of its usual one. If it is empty, the usual one is shown.
  std::string CustomWarning{};
  bool SaltSelectable = false;
};

/// The window in which the player selects several goods, with one toggle for each good.
class IGoodSelectionViewController : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(const GoodsArray& goods)> OnAllGoodsSelected;
  /// Raised when the selection has changed and isn't complete. OnAllGoodsSelected is raised when it is complete.
  engine::Event<void(const GoodsArray& goods)> OnSelectedGoodsChanged;
  engine::Event<void(bool on, GoodType good, int32_t index)> OnToggleWithIndexChanged;

  virtual void SetupSelectionWindow(const GoodSelection& selection) = 0;
  virtual void SetWarningVisible(bool visible) = 0;
  virtual GoodsArray GetSelectedGoods() const = 0;
  virtual std::vector<GoodTypeWithQuantity> GetSelectedGoodsTypeWithQuantityList() const = 0;
};

struct IGoodSelectionViewController::StandIn : ChoiceWindowStandIn<IGoodSelectionViewController> {
  void SetupSelectionWindow(const GoodSelection&) override {}
  void SetWarningVisible(bool) override {}
  GoodsArray GetSelectedGoods() const override { return {}; }
  std::vector<GoodTypeWithQuantity> GetSelectedGoodsTypeWithQuantityList() const override { return {}; }
};

}  // namespace game
