#pragma once

#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// Why the player is at the bank, which decides what a click on a card does.
enum class CardBankVisitType : int32_t { NoType, Browsing, Senator, Consul, Proconsul, Praetor, FishMarket };

/// The window where cards are bought.
class ICardBankController : public ViewController {
public:
  /// After every change of the selection: its cards, and the places of their slots.
  engine::Event<void(const std::vector<Entity>& cards, const std::vector<int32_t>& slots)> OnCardSlotClicked;
  engine::Event<void()> OnRevealCardsClicked;

  void Refresh(bool /*animating*/) override {}
  virtual void SetVisitType(CardBankVisitType /*type*/) {}
  virtual void SetEmeritusScipioInFishMarketActive(bool /*active*/) {}
  virtual void ResetSelectionStatus() {}
  virtual std::vector<Entity> GetSelectedCards() const { return {}; }
  virtual GoodsArray PlayerGoods() const { return {}; }
};

}  // namespace game
