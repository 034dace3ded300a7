#pragma once

#include <string>
#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window where one good is chosen.
class ISelectSingleGoodWindow : public ViewController {
public:
  engine::Event<void(GoodType good)> OnGoodSelected;
  engine::Event<void()> OnGoodDeselected;

  void Refresh(bool /*animating*/) override {}
  virtual void SetupAsSelectGoodToPay(const std::vector<GoodType>& /*goodsToPay*/, const GoodsArray& /*playerGoods*/) {}
  virtual void SetupAsFishMarketAction(const std::vector<GoodTypeWithQuantity>& /*offer*/, bool /*isPrefect*/) {}
  virtual void SetupAsFreeGoodChoice(const std::vector<GoodTypeWithQuantity>& /*offer*/,
                                     const std::string& /*province*/) {}
  virtual void Setup(const std::vector<GoodTypeWithQuantity>& /*offer*/, ForumTileType /*tile*/) {}
  virtual GoodType CurrentSelectedGood() const { return GoodType::NONE; }
  virtual int32_t GetSelectedGoodQuantity() const { return 0; }
};

}  // namespace game
