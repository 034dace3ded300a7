#pragma once

#include <string_view>

#include "game/learning/tutorial/Spotlights.h"
#include "game/learning/tutorial/TutorialHelper.h"

namespace game {

class CardBankController;
class CardContainer;
class PlayersCardsPanel;
class ViewControllersManager;

/// Finds what the steps of the tutorial point at. The lists are empty where it isn't on the screen.
class TutorialScreen {
public:
  using Lights = std::vector<Spotlight>;

  TutorialScreen(const TutorialHelper& helper, const ViewControllersManager& manager)
      : game(helper), windows(manager) {}
  const TutorialHelper& Game() const { return game; }
  /// For houses that are still to be confirmed.
  std::vector<Entity> ChosenCities() const;

  /// Whether the other player's moves are still being shown.
  bool IsOpponentMoving() const;

  /// What has to be pressed next to play that card for one of its actions, and then for what follows from it.
  Lights PlayCard(PersonalityType personality, int32_t action) const;
  Lights Card(PersonalityType personality, bool isToPress) const;
  Lights Confirm() const;
  Lights MoveColonists() const;
  /// Where they shall go, as long as they aren't there.
  Lights TargetLines(bool isToPress) const;
  Lights Build() const;
  Lights BuyColonist() const;
  Lights City(std::string_view name, bool isToPress) const;
  Lights ColonistsInCapital() const;
  /// Its sign on the map.
  Lights Province(bool isToPress) const;
  Lights ProvincesAtRest() const;
  /// In the list of provinces.
  Lights CollectCoins() const;

  Lights Storehouse() const;
  Lights Gains() const;
  Lights PraefectusMagnus() const;
  Lights Moves() const;
  Lights PutCardBack() const;
  /// The button that opens it.
  Lights CardBank(bool isToPress) const;
  // In its open window: the price of a card and the one in the most expensive place, and the god of a card.
  Lights ChooseCardInBank() const;
  Lights CloseCardBank() const;
  /// To explain the cards there.
  void ShowCardBank(bool visible) const;
  bool IsCardBankOpen() const { return openBank() != nullptr; }
  bool IsCardChosenInBank() const;
  Lights PersonalPoints() const;
  Lights EndOfGame() const;
  Lights Menu() const;

  /// The same, or what closes a card or a window that the player has opened over them.
  Lights Reach(const Lights& lights) const;
  /// The board or a panel isn't seen, because a window or a card lies over it.
  bool IsCovered() const;
  bool IsCardLookedAt() const;
  /// One of these stacks.
  bool IsCardLookedAt(const Lights& stacks) const;
  /// The one that calls the player to his turn. False if there was none.
  bool CloseBanner() const;
  Entity SelectedPlace() const;
  Entity SelectedProvince() const;
  /// Those of the provinces, which a Prefect may collect.
  bool AreCoinsSelected() const;

private:
  const PlayersCardsPanel* hand() const;
  Lights stackOf(const CardContainer& stack, bool isToPress) const;
  bool isCard(Entity card, PersonalityType personality) const;
  Lights undo() const;
  Lights trade() const;
  Lights buyCards() const;
  Lights payGoods() const;
  const CardBankController* openBank() const;

  const TutorialHelper& game;
  const ViewControllersManager& windows;
};

}  // namespace game
