#pragma once

#include <string_view>

#include "game/learning/tutorial/Spotlights.h"
#include "game/learning/tutorial/TutorialHelper.h"

namespace game {

class CardBankController;
class CardContainer;
class PlayersCardsPanel;
class ViewControllersManager;

/// Finds the targets on the screen at which the steps of the tutorial point. A returned list is empty if its target
/// isn't visible.
class TutorialScreen {
public:
  using Lights = std::vector<Spotlight>;

  TutorialScreen(const TutorialHelper& helper, const ViewControllersManager& manager)
      : game(helper), windows(manager) {}
  const TutorialHelper& Game() const { return game; }
  /// The cities that the player has chosen for houses, but not confirmed yet.
  std::vector<Entity> ChosenCities() const;

  /// Whether the other player's moves are still being shown.
  bool IsOpponentMoving() const;

  /// What has to be pressed next to play a card for one of its actions, and after that for the decisions that follow.
  Lights TargetsToPlayCard(PersonalityType personality, int32_t action) const;
  Lights Card(PersonalityType personality, bool isToPress) const;
  Lights TargetsToConfirm() const;
  Lights TargetsToMoveColonists() const;
  /// The target lines that the colonists haven't reached yet.
  Lights TargetLines(bool isToPress) const;
  Lights TargetsToBuild() const;
  Lights TargetsToBuyColonist() const;
  Lights City(std::string_view name, bool isToPress) const;
  Lights ColonistsInCapital() const;
  /// The sign of the province that the tutorial uses.
  Lights Province(bool isToPress) const;
  Lights ProvincesAtRest() const;

  Lights Storehouse() const;
  Lights Gains() const;
  Lights PraefectusMagnus() const;
  Lights Moves() const;
  Lights TargetsToPutCardBack() const;
  /// The button that opens the window with the cards on sale.
  Lights CardBank(bool isToPress) const;
  /// A card in the window with the cards on sale, and the price of the most expensive place.
  Lights TargetsToChooseCardInBank() const;
  /// The close button of the window with the cards on sale, and the god of a card.
  Lights TargetsToCloseCardBank() const;
  /// Opens or closes the window with the cards on sale.
  void ShowCardBank(bool visible) const;
  bool IsCardBankOpen() const { return openBank() != nullptr; }
  bool IsCardChosenInBank() const;
  Lights PersonalPoints() const;
  Lights EndOfGame() const;
  Lights Menu() const;

  /// Returns `lights`. If the player has opened a card or a window over them, returns the button that closes it
  /// instead.
  Lights TargetsToReach(const Lights& lights) const;
  /// Whether a window or a card covers the board or a panel.
  bool IsCovered() const;
  bool IsCardLookedAt() const;
  /// Whether the player looks at the top card of one of these stacks.
  bool IsCardLookedAt(const Lights& stacks) const;
  /// Closes the banner that calls the player to his turn. Returns false if it wasn't visible.
  bool CloseBanner() const;
  Entity SelectedPlace() const;
  Entity SelectedProvince() const;

private:
  const PlayersCardsPanel* hand() const;
  Lights stackOf(const CardContainer& stack, bool isToPress) const;
  bool isCard(Entity card, PersonalityType personality) const;
  Lights targetsToUndo() const;
  Lights targetsToTrade() const;
  Lights targetsToBuyCards() const;
  Lights targetsToPayGoods() const;
  const CardBankController* openBank() const;

  const TutorialHelper& game;
  const ViewControllersManager& windows;
};

}  // namespace game
