#pragma once

#include <map>
#include <vector>

#include "game/gameplay/cards/hand/CardContainer.h"
#include "game/gameplay/cards/hand/CardDetailsPanel.h"
#include "game/gameplay/cards/hand/ChooseOptionPanel.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"

namespace game {

/// The player's hand along the lower edge: a stack for each kind of card. A click shows a card in large, a second one
/// or a pull upwards plays it. It makes no move itself: whoever listens answers whether a card was played.
class PlayersCardsPanel : public engine::Element, public IPlayersCardsPanel {
public:
  /// The row that slides in and out.
  engine::Ref<engine::Node> Row;
  engine::Ref<CardDetailsPanel> Details;
  engine::Ref<ChooseOptionPanel> Options;

  void SetupCardsForPlayer(int32_t playerId, bool animating, bool showLastPlayed, bool animateDiscardedCards) override;
  void ShowPanel() override;
  void HidePanel() override;
  void SetInteractable(bool interactable) override { isInteractable = interactable; }
  void SelectDefaultSelectable() override;

  Entity CurrentSelected() const override { return selected; }
  bool IsCurrentSelectedDiscarded() const override;
  void SetCardSelectedState(bool animating) override;
  void SetStateAfterCardPlayed(bool disableSound) override;
  void RemoveCurrentSelected() override;
  bool ReturnSelectedCardCardIfNeeded() override;
  bool CanPlaySpecialist() override;
  bool CanPlayMagister(PersonalityType personality, bool showHint) override;

  void SetupAsSelectActionFromPersonality(PersonalityType personality, bool fromMagister) override;
  void SetupAsSelectActionFromPersonalityWithSpecialForumTile(const std::vector<PersonalityType>& personalities,
                                                              bool animating) override;
  bool IsChooseOptionPanelVisible() const override { return Options->IsVisible(); }
  void SelectFirstAction() override { Options->SelectFirstAction(); }
  bool IsCardDetailsPanelVisible() const override { return Details->IsVisible(); }
  void HideCardDetailsPanel() override;

protected:
  void OnCreated() override;
  void OnRectangleChanged() override { layOut(false); }

private:
  void onClicked(CardContainer& container);
  void play(Entity card);
  void onOptionChoosen(int32_t option);
  void choosePersonality(int32_t option);
  void turnTo(int step);
  void cancel();
  void layOut(bool animating);
  CardContainer& addContainer();
  std::vector<CardContainer*> shownContainers() const;
  PersonalityType selectedPersonality() const;

  std::map<CardSortPersonalityType, engine::Ref<CardContainer>> containers;
  Entity selected;
  int32_t lastPlayerId = -1;
  bool isInteractable = true;
};

/// Puts the hand on the screen of a game.
void AddHand(engine::Node& screen);

}  // namespace game
