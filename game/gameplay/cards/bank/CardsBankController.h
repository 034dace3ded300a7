#pragma once

#include <array>

#include "game/gameplay/cards/bank/CardInCardsBank.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The small overview of the card bank: the cards on sale, and how many cards are left in total. A click opens the
/// window of the bank.
class CardsBankController : public engine::Element, public IVisibleView {
public:
  std::array<engine::Ref<CardInCardsBank>, CardBankSystem::RevealedCount> Cards;
  engine::Ref<engine::Label> CardsLeft;
  engine::Ref<CustomInteractabilityButton_core> Button;

  void Refresh() override;
};

CardsBankController& AddCardsBank(engine::Node& row);

}  // namespace game
