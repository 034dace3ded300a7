#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The window in which the player chooses one good.
class ISelectSingleGoodWindow : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(GoodType good)> OnGoodSelected;
  engine::Event<void()> OnGoodDeselected;

  virtual void SetupAsSelectGoodToPay(const std::vector<GoodType>& goodsToPay, const GoodsArray& playerGoods) = 0;
  virtual void SetupAsFishMarketAction(const std::vector<GoodTypeWithQuantity>& offer, bool isPrefect) = 0;
  virtual void SetupAsFreeGoodChoice(const std::vector<GoodTypeWithQuantity>& offer, const std::string& province) = 0;
  virtual void Setup(const std::vector<GoodTypeWithQuantity>& offer, ForumTileType tile) = 0;
  virtual GoodType CurrentSelectedGood() const = 0;
  virtual int32_t GetSelectedGoodQuantity() const = 0;
};

struct ISelectSingleGoodWindow::StandIn : ChoiceWindowStandIn<ISelectSingleGoodWindow> {
  void SetupAsSelectGoodToPay(const std::vector<GoodType>&, const GoodsArray&) override {}
  void SetupAsFishMarketAction(const std::vector<GoodTypeWithQuantity>&, bool) override {}
  void SetupAsFreeGoodChoice(const std::vector<GoodTypeWithQuantity>&, const std::string&) override {}
  void Setup(const std::vector<GoodTypeWithQuantity>&, ForumTileType) override {}
  GoodType CurrentSelectedGood() const override { return GoodType::NONE; }
  int32_t GetSelectedGoodQuantity() const override { return 0; }
};

}  // namespace game
