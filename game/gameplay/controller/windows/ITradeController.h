#pragma once

#include <optional>
#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window where goods are bought and sold. It keeps the quantities within what the player can do.
class ITradeController : public ViewController {
public:
  /// Whether the button could be used.
  engine::Event<void(GoodType good, bool interactable)> OnBuySelected;
  engine::Event<void(GoodType good, bool interactable)> OnSellSelected;
  engine::Event<void(GoodType good, int32_t goods, int32_t salt)> OnSelectedGoodCountChanged;
  engine::Event<void()> RequestRefreshBackAndConfirmButtosInteractability;

  void Refresh(bool /*animating*/) override {}

  // Who trades, and why.
  virtual void SetupAsMercator() {}
  virtual void SetupAsSextus() {}
  virtual void SetupAsFishMarketAction() {}
  virtual void SetupAsMinusDenarius() {}
  virtual void SetupAsAdventusArcadius() {}
  virtual void SetupAsQuintus() {}
  /// These cannot be traded again.
  virtual void SetPrevouslyTradedGoods(const std::vector<GoodType>& /*goods*/) {}

  /// The player chooses between buying and selling.
  virtual void SetTradeState() {}
  virtual void SetBuyState() {}
  virtual void SetSellState() {}
  virtual void ResetValues() {}
  virtual void ChangeCurrentGood(GoodType /*good*/) {}

  // What is chosen.
  virtual GoodType CurrentSelectedGood() const { return GoodType::NONE; }
  virtual int32_t CurrentGoodCount() const { return 0; }
  /// Sold in place of the good.
  virtual int32_t CurrentSaltCount() const { return 0; }
  virtual TradeActionType TradeType() const { return TradeActionType::NoType; }
  virtual int32_t GetCurrentCost(int32_t /*additionalGood*/) const { return 0; }
  /// None before the window is filled in.
  virtual std::optional<GoodsArray> PlayerGoods() const { return {}; }
};

}  // namespace game
