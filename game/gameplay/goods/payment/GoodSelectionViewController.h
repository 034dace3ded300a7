#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/gameplay/goods/GoodToggle.h"

namespace game {

/// The window in which the player chooses several goods from an offer. Each good has a toggle; two fish share one.
class GoodSelectionViewController : public IGoodSelectionViewController {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> Header;
  engine::Ref<TextWithIcon> Information;
  engine::Ref<engine::Node> Goods;
  /// The text that tells how many goods are still to be chosen.
  engine::Ref<TextWithIcon> Progress;
  engine::Ref<TextWithIcon> CantUndoNote;

  void SetupSelectionWindow(const GoodSelection& selection) override;
  void SetWarningVisible(bool visible) override;
  GoodsArray GetSelectedGoods() const override;
  std::vector<GoodTypeWithQuantity> GetSelectedGoodsTypeWithQuantityList() const override;
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;

private:
  struct Unit {
    engine::Ref<GoodToggle> Toggle;
    GoodTypeWithQuantity Good{};
  };

  void addUnits(const GoodsArray& offer);
  void addUnit(const GoodTypeWithQuantity& good, size_t count);
  void onToggled(int32_t index, bool on);
  void announce(int32_t index, bool on);
  void showProgress();

  GoodSelection setup;
  std::vector<Unit> units;
  /// Indices of the chosen units, in the order in which they were chosen.
  std::vector<int32_t> selected;
};

void AddGoodSelectionWindow(engine::Node& screen);

}  // namespace game
