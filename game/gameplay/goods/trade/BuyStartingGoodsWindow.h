#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IBuyStartingGoodsWindow.h"
#include "game/gameplay/goods/GoodToggle.h"

namespace game {

/// The window in which a player buys goods before his first turn. A click on a good adds one; the button below it
/// removes one.
class BuyStartingGoodsWindow : public IBuyStartingGoodsWindow {
public:
  struct Offer {
    engine::Ref<GoodToggle> Available;
    engine::Ref<CustomInteractabilityButton_core> Selected;
  };
  // Parts, which are set when the view is built.
  std::vector<Offer> Offers;
  engine::Ref<TextWithIcon> Summary;

  void Setup(int32_t freeSpace, int32_t coins) override;
  void Refresh() override;
  GoodsArray SelectedGoods() const override { return selectedGoods; }
  int32_t GetStorageSpaceTaken() const override;
  int32_t GetCurrentCost() const override;
  void ResetGoods() override;
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;
  bool CanBuyGood(GoodType good) const;

protected:
  void OnCreated() override;

private:
  void add(GoodType good, int32_t count);

  GoodsArray selectedGoods{};
  int32_t storageSpaceLeft = 0;
  int32_t playersCoins = 0;
};

void AddBuyStartingGoodsWindow(engine::Node& screen);

}  // namespace game
