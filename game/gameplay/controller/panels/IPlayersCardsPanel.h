#pragma once

#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// The player's cards, with the panel in which he chooses what to play a card for.
class IPlayersCardsPanel {
public:
  virtual ~IPlayersCardsPanel();

  /// The card stays played only if this answers OK.
  engine::Event<ActionStatus(Entity card)> OnCardPlayed;
  engine::Event<ActionStatus(Entity card)> OnCardChoosen;
  engine::Event<ActionStatus(PersonalityType personality)> OnPersonalityChoosen;
  /// The index is -1 where no choice follows.
  engine::Event<ActionStatus(int32_t index)> OnActionChoosen;
  engine::Event<void()> OnCardReturnedToHand;
  engine::Event<bool()> RequestUndo;
  /// Another card is played while one is selected.
  engine::Event<bool()> RequestUndoUntilSelectCardFromHandE;
  engine::Event<bool()> RequestSetup;
  engine::Event<bool()> RequestNewState;
  engine::Event<void(const std::string& ruleLocalizationKey)> OnOpenHelpWindowRequested;

  virtual void SetupCardsForPlayer(int32_t /*playerId*/, bool /*animating*/, bool /*showLastPlayed*/,
                                   bool /*animateDiscardedCards*/) {}
  virtual void ShowPanel() {}
  virtual void HidePanel() {}
  virtual void SetInteractable(bool /*interactable*/) {}
  virtual void SelectDefaultSelectable() {}

  // The selected card.
  virtual Entity CurrentSelected() const { return {}; }
  virtual bool IsCurrentSelectedDiscarded() const { return false; }
  virtual void SetCardSelectedState(bool /*animating*/) {}
  /// Asks for what the card is played, where the rules want to know, or for a new state.
  virtual void SetStateAfterCardPlayed(bool /*disableSound*/) { RequestNewState(); }
  virtual void RemoveCurrentSelected() {}
  /// Whether there was one to be put back into the hand.
  virtual bool ReturnSelectedCardCardIfNeeded() { return false; }
  virtual void HideLastPlayedCard(Entity /*card*/) {}
  // Both tell the player why not.
  virtual bool CanPlaySpecialist() { return true; }
  virtual bool CanPlayMagister(PersonalityType /*personality*/, bool /*showHint*/) { return true; }

  // What to play a card for.
  virtual bool IsChooseOptionPanelVisible() const { return false; }
  virtual void SelectFirstAction() {}

  // A card that is looked at closely.
  engine::Event<void()> OnCardDetailsHidden;
  virtual bool IsCardDetailsPanelVisible() const { return false; }
  virtual void HideCardDetailsPanel() {}

  // Played cards come back.
  /// Beside the hand, until it is set up the next time.
  virtual void ShowDiscardedCardsOneTime(int32_t /*playerId*/) {}
  virtual void AnimateDiscardedCardsToCenter() {}
  /// The end of what moves the cards now.
  virtual engine::Ticket TransformAnimation() const { return {}; }

  // What opponents play and buy, for all to see.
  /// As one of its personalities, or NoType where that isn't chosen.
  virtual engine::Ticket PlayAICard(Entity /*card*/, PersonalityType /*playedAs*/) { return {}; }
  virtual engine::Ticket BuyAICard(const std::vector<Entity>& /*cards*/) { return {}; }

  // The partner's card, and the one that he suggests.
  /// In large, with what it means for the player. It ends as a card that is looked at closely does.
  virtual void FousOnPartnerCard(Entity /*card*/, const std::string& /*hint*/) {}
  virtual void RefreshZerevodHint(PersonalityType /*personality*/) {}
  virtual void HideAllZerevodHints() {}
};

}  // namespace game
