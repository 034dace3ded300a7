#pragma once

#include <map>
#include <vector>

#include "game/gameplay/cards/hand/CardContainer.h"
#include "game/gameplay/cards/hand/CardDetailsPanel.h"
#include "game/gameplay/cards/hand/ChooseOptionPanel.h"
#include "game/gameplay/cards/hand/FlyingCards.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"

namespace game {

/// Beside the cards, for the switch of the played ones.
constexpr float SwitchWidth = 60;
/// So much of the cards is seen while the hand waits.
constexpr float WaitingHeight = 60;

/// The player's hand along the lower edge: a stack for each kind of card. A click shows a card in large, a second one
/// or a pull upwards plays it. It makes no move itself: whoever listens answers whether a card was played.
class PlayersCardsPanel : public engine::Element, public IPlayersCardsPanel {
public:
  /// The row that slides in and out.
  engine::Ref<engine::Node> Row;
  engine::Ref<CardDetailsPanel> Details;
  engine::Ref<ChooseOptionPanel> Options;
  engine::Ref<FlyingCards> Flights;
  /// Shows the played cards too, or hides them again.
  engine::Ref<CustomInteractabilityButton_core> DiscardedSwitch;

  void SetupCardsForPlayer(int32_t playerId, const HandSetup& setup = {}) override;
  void ShowPanel() override;
  void HidePanel() override;
  void SetInteractable(bool interactable) override { isInteractable = interactable; }
  void SelectDefaultSelectable() override;
  void Propose(PersonalityType personality) override { proposed = personality; }
  /// So the hand stands while a card is to be chosen.
  bool IsRaised() const { return isRaised; }

  Entity CurrentSelected() const override { return selected; }
  bool IsCurrentSelectedDiscarded() const override;
  void SetCardSelectedState() override;
  void SetStateAfterCardPlayed(bool disableSound) override;
  void RemoveCurrentSelected() override;
  bool ReturnSelectedCardCardIfNeeded() override;
  void HideLastPlayedCard() override { Details->Card->HideLastPlayedCard(); }

  bool IsChooseOptionPanelVisible() const override { return Options->IsVisible(); }
  void SelectFirstAction() override { Options->SelectFirstAction(); }
  bool IsCardDetailsPanelVisible() const override { return Details->IsVisible(); }
  void HideCardDetailsPanel() override;

  void ShowDiscardedCardsOneTime(int32_t playerId) override;
  void AnimateDiscardedCardsToCenter() override;
  engine::Ticket TransformAnimation() const override { return transformAnimation; }

  engine::Ticket PlayAICard(Entity card, PersonalityType playedAs) override {
    return Flights->Play(card, playedAs, true);
  }
  engine::Ticket BuyAICard(const std::vector<Entity>& cards) override { return Flights->Buy(cards); }

  void FousOnPartnerCard(Entity card, const std::string& hint) override;
  void RefreshZerevodHint(PersonalityType personality) override;
  void HideAllZerevodHints() override;

protected:
  void OnCreated() override;
  void OnRectangleChanged() override { layOut(false); }

private:
  /// Those in the hand come before those that are played.
  struct StackKind {
    bool IsPlayed = false;
    CardSortPersonalityType Personality{};
    auto operator<=>(const StackKind&) const = default;
  };
  using Stacks = std::map<StackKind, std::vector<Entity>>;
  Stacks stacksOf(const std::vector<Entity>& cards) const;
  CardContainer& containerOf(const StackKind& kind);
  CardContainer& addContainer();
  void fillRow(int32_t playerId, const HandSetup& setup);
  void layOut(bool animating);
  void slide();
  void connect(const std::vector<CardPose>& poses);

  void onClicked(CardContainer& container);
  void playShown();
  void play(Entity card);
  bool mustChooseOption() const;
  void onOptionChoosen(int32_t option);
  void choosePersonality(int32_t option);
  void turnTo(int step);
  void cancel();

  std::map<StackKind, engine::Ref<CardContainer>> containers;
  /// Those that are shown, from left to right.
  std::vector<engine::Ref<CardContainer>> row;
  std::vector<Entity> shownHand;
  engine::Ticket transformAnimation;
  Entity selected;
  PersonalityType proposed = PersonalityType::NoType;
  int32_t lastPlayerId = -1;
  /// A card is to be chosen.
  bool isRaised = false;
  /// How much is seen of the lower one of two rows. Nothing where there is only one.
  float lowerHeadHeight = 0;
  bool isInteractable = true;
  bool showsDiscardedCards = false;
};

/// Puts the hand on the screen of a game.
void AddHand(engine::Node& screen);

}  // namespace game
