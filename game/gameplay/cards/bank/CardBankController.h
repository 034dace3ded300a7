#pragma once

#include <array>

#include "game/gameplay/cards/bank/CardInCardsBank.h"
#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/gameplay/controller/windows/ICardBankController.h"
#include "game/rules/cards/CardBankSystem.h"

namespace game {

/// The window of the card bank: the cards on sale, with their prices for the player. During a purchase he selects
/// cards; at other times he can only read about them.
class CardBankController : public ICardBankController {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon_Core> Title;
  std::array<engine::Ref<BankCardSlot>, CardBankSystem::RevealedCount> Slots;
  engine::Ref<CardDescription> Description;
  engine::Ref<CustomInteractabilityButton_core> DrawPile;
  engine::Ref<TextWithIcon_Core> DrawPileCount;
  /// The cover over the cards that are still hidden, with a button to reveal them.
  engine::Ref<engine::Node> RevealCover;
  engine::Ref<CustomInteractabilityButton_core> Reveal;
  /// Small pictures of the selected cards.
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
  UnconfirmedChoice GetChoice() const override { return {.Things = GetSelectedCards()}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;
  GoodsArray PlayerGoods() const override { return playerGoods; }
  /// Moves RevealCover to the cards that are still hidden, which are the last ones.
  void PlaceRevealCover();
  /// Sets whether the part of the window below the cards is low. Its texts are then shortened, so that most of it is
  /// left for the description of a card.
  void SetFootLow(bool value);
  bool CanBuy(const BankCardSlot& slot) const { return slot.HoldsCard() && refusalOf(slot).empty(); }

protected:
  void OnCreated() override;

private:
  bool isPurchase() const;
  /// Whether the player pays only for the cards, not for their places.
  bool isSurchargeWaived() const;
  size_t largestSelection() const;
  void fillBank();
  void showSecretCards(int32_t count);
  void refreshTitle();
  void refreshSummary();
  void refreshPile();
  void refreshAffordability();
  Entity cardToDescribe() const;
  /// Shows a warning beside the description of a card. If the part of the window below the cards is low, the warning
  /// replaces the title, so that there is room for the description.
  void warn(std::string_view key);
  bool pay(BankCardSlot& slot, CardPayment& payment) const;
  void onSlotClicked(BankCardSlot& slot);
  void change(BankCardSlot& slot);
  /// The key of the text that tells why a card can't be selected; empty if it can.
  std::string_view refusalOf(const BankCardSlot& slot) const;
  void select(BankCardSlot& slot, bool selected);

  CardBankVisitType visitType = CardBankVisitType::Browsing;
  bool emeritusScipioInFishMarketActive = false;
  bool isFootLow = false;
  int32_t playerId = -1;
  GoodsArray playerGoods{};
  /// The positions of the selected cards, in the order of their selection.
  std::vector<int32_t> selectedSlots;
  /// The number of cards that the summary shows.
  size_t summaryCount = 0;
  /// The card whose description is shown outside of a purchase.
  Entity describedCard;
  /// The key of the warning that is shown now.
  std::string_view warning;
  std::array<bool, CardBankSystem::RevealedCount> canAfford{};
};

void AddCardBank(engine::Node& screen);

}  // namespace game
