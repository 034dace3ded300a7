#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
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
  /// All cards that moved have arrived.
  engine::Event<void()> OnAllCardsTransformAnimationFinished;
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
  virtual void SetStateAfterCardPlayed(bool /*disableSound*/) {}
  virtual void RemoveCurrentSelected() {}
  /// Whether there was one to be put back into the hand.
  virtual bool ReturnSelectedCardCardIfNeeded() { return false; }
  virtual void HideLastPlayedCard(Entity /*card*/) {}
  // Both tell the player why not.
  virtual bool CanPlaySpecialist() { return true; }
  virtual bool CanPlayMagister(PersonalityType /*personality*/, bool /*showHint*/) { return true; }

  // What to play a card for.
  virtual void SetupAsSelectActionFromPersonality(PersonalityType /*personality*/, bool /*fromMagister*/) {}
  /// Two or three personalities.
  virtual void SetupAsSelectActionFromPersonalityWithSpecialForumTile(
      const std::vector<PersonalityType>& /*personalities*/, bool /*animating*/) {}
  virtual bool IsChooseOptionPanelVisible() const { return false; }
  virtual void SelectFirstAction() {}

  // A card that is looked at closely.
  engine::Event<void()> OnCardDetailsHidden;
  virtual bool IsCardDetailsPanelVisible() const { return false; }
  virtual void HideCardDetailsPanel() {}

  // Played cards come back.
  virtual void ShowDiscardedCardsOneTime(int32_t /*playerId*/, bool /*animating*/, bool /*showLastPlayed*/) {}
  virtual void AnimateDiscardedCardsToCenter() {}
  virtual void StopAnimatingTransformData() {}
  virtual void SetReturnCardToHandFinished(bool /*finished*/) {}

  // The partner's card, and the one that he suggests.
  engine::Event<bool(Entity card)> OnPartnersCardToPlayClicked;
  virtual void FousOnPartnerCard(Entity /*card*/, const std::string& /*hint*/, bool /*animating*/,
                                 std::function<void()> finished) {
    if (finished) finished();
  }
  virtual void ReturnPartnerCardToPlayersPanel(bool /*requestNewState*/) {}
  virtual void SetupPartnerZerevodHint(PersonalityType /*personality*/) {}
  virtual void AnimateZerevodHintToCard(PersonalityType /*personality*/) {}
  virtual void RefreshZerevodHint(PersonalityType /*personality*/) {}
  virtual void HideAllZerevodHints() {}
};

}  // namespace game
