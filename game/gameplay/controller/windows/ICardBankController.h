#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The reason why the card bank is open. It decides what a click on a card does.
enum class CardBankVisitType : int32_t { NoType, Browsing, Senator, Consul, Proconsul, Praetor, FishMarket };

/// The window where cards are bought.
class ICardBankController : public IChoiceWindow {
public:
  struct StandIn;

  /// Raised after every change of the selection, with the selected cards and the indexes of their slots.
  engine::Event<void(const std::vector<Entity>& cards, const std::vector<int32_t>& slots)> OnCardSlotClicked;
  engine::Event<void()> OnRevealCardsClicked;

  virtual void SetVisitType(CardBankVisitType type) = 0;
  virtual void SetEmeritusScipioInFishMarketActive(bool active) = 0;
  virtual void ResetSelectionStatus() = 0;
  virtual std::vector<Entity> GetSelectedCards() const = 0;
  virtual GoodsArray PlayerGoods() const = 0;
};

struct ICardBankController::StandIn : ChoiceWindowStandIn<ICardBankController> {
  void SetVisitType(CardBankVisitType) override {}
  void SetEmeritusScipioInFishMarketActive(bool) override {}
  void ResetSelectionStatus() override {}
  std::vector<Entity> GetSelectedCards() const override { return {}; }
  GoodsArray PlayerGoods() const override { return {}; }
};

}  // namespace game
