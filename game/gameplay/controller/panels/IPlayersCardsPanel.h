#pragma once

#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

/// How the hand is filled in.
struct HandSetup {
  bool Animating = true;
  bool ShowsLastPlayed = true;
};

/// The player's cards, with the panel in which he chooses what to play a card for.
class IPlayersCardsPanel {
public:
  struct StandIn;
  virtual ~IPlayersCardsPanel() = default;

  /// The card stays played only if this answers OK.
  engine::Event<ActionStatus(Entity card)> OnCardPlayed;
  engine::Event<ActionStatus(Entity card)> OnCardChoosen;
  /// Keyboard or gamepad has come to it.
  engine::Event<void(Entity card)> OnCardReached;
  engine::Event<ActionStatus(PersonalityType personality)> OnPersonalityChoosen;
  /// The index is -1 where no choice follows.
  engine::Event<ActionStatus(int32_t index)> OnActionChoosen;
  engine::Event<void()> OnCardReturnedToHand;
  engine::Event<bool()> RequestUndo;
  /// Another card is played while one is selected.
  engine::Event<bool()> RequestUndoUntilSelectCardFromHandE;
  engine::Event<bool()> RequestSetup;
  engine::Event<bool()> RequestNewState;

  virtual void SetupCardsForPlayer(int32_t playerId, const HandSetup& setup = {}) = 0;
  virtual void ShowPanel() = 0;
  virtual void HidePanel() = 0;
  virtual void SetInteractable(bool interactable) = 0;
  virtual void SelectDefaultSelectable() = 0;
  /// There keyboard and gamepad begin, if he has such a card.
  virtual void Propose(PersonalityType personality) = 0;

  // The selected card.
  virtual Entity CurrentSelected() const = 0;
  virtual bool IsCurrentSelectedDiscarded() const = 0;
  virtual void SetCardSelectedState() = 0;
  /// Asks for what the card is played, where the rules want to know, or for a new state.
  virtual void SetStateAfterCardPlayed(bool disableSound) = 0;
  virtual void RemoveCurrentSelected() = 0;
  /// Whether there was one to be put back into the hand.
  virtual bool ReturnSelectedCardCardIfNeeded() = 0;
  /// That the Magister would repeat.
  virtual void HideLastPlayedCard() = 0;

  // What to play a card for.
  virtual bool IsChooseOptionPanelVisible() const = 0;
  virtual void SelectFirstAction() = 0;

  // A card that is looked at closely.
  engine::Event<void()> OnCardDetailsHidden;
  virtual bool IsCardDetailsPanelVisible() const = 0;
  virtual void HideCardDetailsPanel() = 0;

  // Played cards come back.
  /// Beside the hand, until it is set up the next time.
  virtual void ShowDiscardedCardsOneTime(int32_t playerId) = 0;
  virtual void AnimateDiscardedCardsToCenter() = 0;
  /// The end of what moves the cards now.
  virtual engine::Ticket TransformAnimation() const = 0;

  // What opponents play and buy, for all to see.
  /// As one of its personalities, or NoType where that isn't chosen.
  virtual engine::Ticket PlayAICard(Entity card, PersonalityType playedAs) = 0;
  virtual engine::Ticket BuyAICard(const std::vector<Entity>& cards) = 0;

  // The partner's card, and the one that he suggests.
  /// In large, with what it means for the player. It ends as a card that is looked at closely does.
  virtual void FousOnPartnerCard(Entity card, const std::string& hint) = 0;
  virtual void RefreshZerevodHint(PersonalityType personality) = 0;
  virtual void HideAllZerevodHints() = 0;
};

struct IPlayersCardsPanel::StandIn : IPlayersCardsPanel {
  void SetupCardsForPlayer(int32_t, const HandSetup&) override {}
  void ShowPanel() override {}
  void HidePanel() override {}
  void SetInteractable(bool) override {}
  void SelectDefaultSelectable() override {}
  void Propose(PersonalityType) override {}
  Entity CurrentSelected() const override { return {}; }
  bool IsCurrentSelectedDiscarded() const override { return false; }
  void SetCardSelectedState() override {}
  void SetStateAfterCardPlayed(bool) override { RequestNewState(); }
  void RemoveCurrentSelected() override {}
  bool ReturnSelectedCardCardIfNeeded() override { return false; }
  void HideLastPlayedCard() override {}
  bool IsChooseOptionPanelVisible() const override { return false; }
  void SelectFirstAction() override {}
  bool IsCardDetailsPanelVisible() const override { return false; }
  void HideCardDetailsPanel() override {}
  void ShowDiscardedCardsOneTime(int32_t) override {}
  void AnimateDiscardedCardsToCenter() override {}
  engine::Ticket TransformAnimation() const override { return {}; }
  engine::Ticket PlayAICard(Entity, PersonalityType) override { return {}; }
  engine::Ticket BuyAICard(const std::vector<Entity>&) override { return {}; }
  void FousOnPartnerCard(Entity, const std::string&) override {}
  void RefreshZerevodHint(PersonalityType) override {}
  void HideAllZerevodHints() override {}
};

}  // namespace game
