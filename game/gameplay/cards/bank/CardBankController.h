#pragma once

#include <array>

#include "game/gameplay/cards/bank/CardInCardsBank.h"
#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/gameplay/controller/windows/ICardBankController.h"
#include "game/rules/cards/CardBankSystem.h"

namespace game {

/// The window of the cards on sale, with what each of them costs the player now. In a purchase he selects those that he
/// wants; at other times he looks at them.
class CardBankController : public ICardBankController {
public:
  // Its parts.
  engine::Ref<TextWithIcon_Core> Title;
  std::array<engine::Ref<BankCardSlot>, CardBankSystem::RevealedCount> Slots;
  engine::Ref<CardDescription> Description;
  engine::Ref<CustomInteractabilityButton_core> DrawPile;
  engine::Ref<TextWithIcon_Core> DrawPileCount;
  /// Asks for the cards that nobody has seen yet.
  engine::Ref<engine::Node> RevealCover;
  engine::Ref<CustomInteractabilityButton_core> Reveal;
  /// The selected cards in small.
  engine::Ref<engine::Node> Summary;
  std::array<engine::Ref<CardInCardsBank>, 2> SummaryCards;

  void Open(bool animating) override;
  void SelectDefaultSelectable() override;
  void Close(bool animating) override;
  void RequestMinimising() override;
  void Refresh() override;

  void SetVisitType(CardBankVisitType type) override;
  void SetEmeritusScipioInFishMarketActive(bool active) override { emeritusScipioInFishMarketActive = active; }
  void ResetSelectionStatus() override;
  std::vector<Entity> GetSelectedCards() const override;
  GoodsArray PlayerGoods() const override { return playerGoods; }
  /// Below the cards that are still hidden. They lie in the last row.
  void PlaceRevealCover();
  /// Where the foot is low, most of it is for the description.
  void SetFootLow(bool value);
  /// To be bought or only looked at.
  bool IsAnyCardChosen() const { return !selectedSlots.empty() || looked; }
  bool CanBuy(const BankCardSlot& slot) const { return slot.HoldsCard() && refusalOf(slot).empty(); }

protected:
  void OnCreated() override;

private:
  bool isPurchase() const;
  /// The places cost nothing, only the cards do.
  bool isSurchargeWaived() const;
  size_t largestSelection() const;
  void fillBank();
  void showSecretCards(int32_t count);
  void refreshTitle();
  void refreshSummary();
  void refreshPile();
  void refreshAffordability();
  Entity cardToDescribe() const;
  /// The card's, or what would follow from buying it with the others that are selected.
  void describe(Entity card);
  /// Where the foot is low, in the title: the card keeps its lines.
  void warn(std::string_view key);
  bool pay(BankCardSlot& slot, CardPayment& payment) const;
  void onSlotClicked(BankCardSlot& slot);
  /// The text that tells why its card cannot be selected; empty where it can.
  std::string_view refusalOf(const BankCardSlot& slot) const;
  void select(BankCardSlot& slot, bool selected);

  CardBankVisitType visitType = CardBankVisitType::Browsing;
  bool emeritusScipioInFishMarketActive = false;
  bool isFootLow = false;
  int32_t playerId = -1;
  GoodsArray playerGoods{};
  /// In the order in which they were selected.
  std::vector<int32_t> selectedSlots;
  /// The card that was clicked while nothing is bought.
  Entity looked;
  /// The key of the text that stands there now.
  std::string_view warning;
  std::array<bool, CardBankSystem::RevealedCount> canAfford{};
  /// If nothing else were selected.
  std::array<bool, CardBankSystem::RevealedCount> canAffordAlone{};
};

void AddCardBank(engine::Node& screen);

}  // namespace game
