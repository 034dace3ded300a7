#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The window in which the player buys and sells goods. It only offers quantities that he can trade.
class ITradeController : public IChoiceWindow {
public:
  struct StandIn;

  /// Raised when the button for buying or selling is clicked. `interactable` tells whether the button was enabled.
  engine::Event<void(GoodType good, bool interactable)> OnBuySelected;
  engine::Event<void(GoodType good, bool interactable)> OnSellSelected;
  engine::Event<void(GoodType good, int32_t goods, int32_t salt)> OnSelectedGoodCountChanged;
  engine::Event<void()> RequestRefreshBackAndConfirmButtosInteractability;  // Misspelt: Buttons.

  // These functions set up the window for the card or forum tile that allows the trade.
  virtual void SetupAsMercator() = 0;
  virtual void SetupAsSextus() = 0;
  virtual void SetupAsFishMarketAction() = 0;
  virtual void SetupAsMinusDenarius() = 0;
  virtual void SetupAsAdventusArcadius() = 0;
  virtual void SetupAsQuintus() = 0;
  /// Sets the goods that can't be traded again.
  virtual void SetPrevouslyTradedGoods(const std::vector<GoodType>& goods) = 0;  // Misspelt: SetPreviouslyTradedGoods.

  /// Lets the player choose between buying and selling.
  virtual void SetTradeState() = 0;
  virtual void SetBuyState() = 0;
  virtual void SetSellState() = 0;
  virtual void ResetValues() = 0;
  virtual void ChangeCurrentGood(GoodType good) = 0;

  // What the player has selected.
  virtual GoodType CurrentSelectedGood() const = 0;
  virtual int32_t CurrentGoodCount() const = 0;
  /// The quantity of salt that the player sells in place of the selected good.
  virtual int32_t CurrentSaltCount() const = 0;
  virtual TradeActionType TradeType() const = 0;
  virtual int32_t GetCurrentCost(int32_t additionalGood) const = 0;
  /// The goods of the player. nullopt before the window is set up.
  virtual std::optional<GoodsArray> PlayerGoods() const = 0;
};

struct ITradeController::StandIn : ChoiceWindowStandIn<ITradeController> {
  void SetupAsMercator() override {}
  void SetupAsSextus() override {}
  void SetupAsFishMarketAction() override {}
  void SetupAsMinusDenarius() override {}
  void SetupAsAdventusArcadius() override {}
  void SetupAsQuintus() override {}
  void SetPrevouslyTradedGoods(const std::vector<GoodType>&) override {}
  void SetTradeState() override {}
  void SetBuyState() override {}
  void SetSellState() override {}
  void ResetValues() override {}
  void ChangeCurrentGood(GoodType) override {}
  GoodType CurrentSelectedGood() const override { return GoodType::NONE; }
  int32_t CurrentGoodCount() const override { return 0; }
  int32_t CurrentSaltCount() const override { return 0; }
  TradeActionType TradeType() const override { return TradeActionType::NoType; }
  int32_t GetCurrentCost(int32_t) const override { return 0; }
  std::optional<GoodsArray> PlayerGoods() const override { return {}; }
};

}  // namespace game
