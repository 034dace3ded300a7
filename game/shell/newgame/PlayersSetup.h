#pragma once

#include <vector>

#include "engine/interface/Label.h"
#include "game/shell/newgame/PlayerSlot.h"

namespace game {

enum class CanStartTheGame : int32_t {
  Invalid,
  CanStart,
  MinHumanPlayersNotAchieved,
  MinPlayersTotalNotAchieved,
  EmptyName,
};

/// The seats of a new game: single ones, or teams of two. At first they are those of the last local game.
class PlayersSetup : public engine::Component {
public:
  static constexpr size_t maxPlayers = 6;

  engine::Ref<engine::Node> PlayersContainer;
  /// The builders of a seat, with a PlayerSlot component, and of a free place, with a button that adds a seat.
  engine::Builder PlayerSlotTemplate;
  engine::Builder EmptyPlayerSlotTemplate;
  /// The builders for team play: of a team, with a PlayersGroupSlot component, and of a free place, with an
  /// EmptyGroupSlot.
  engine::Builder PlayerGroupSlotTemplate;
  engine::Builder EmptyPlayerGroupSlotTemplate;
  /// Says why the game can't start.
  engine::Ref<engine::Label> WarningText;
  /// Shows a warning until the next attempt to start.
  void Warn(const std::string& text);
  /// Raised when players are added, removed or get another type, with whether the game can start.
  engine::Event<void(bool canStart)> OnPlayersChecked;

  const std::vector<NewPlayerData_core>& GetNewPlayersData() const { return seats; }
  CanStartTheGame CanStartGame() const;
  void CheckPlayers();
  /// Starts a game with these players and with the settings of the earlier windows.
  void StartGame();

  void NextPlayerType();
  void PrevPlayerType();
  void DeleteCurrentSelectedPlayer();
  /// Selects the name of the selected seat.
  void SelectName();
  /// Selects the seat if its name is selected. Returns false if it isn't.
  bool SelectCurrentSelected();
  bool SelectDefaultSelectable();

protected:
  void OnEnabled() override;

private:
  static bool IsTeamPlayModuleActive();
  size_t seatsOfGroup() const { return teamPlayActive ? 2 : 1; }
  size_t minPlayersToStart() const { return teamPlayActive ? 4 : 2; }
  void chooseSeats(bool teamPlay);
  std::vector<PlayerColor> freeColors() const;
  void pairSeats();

  void SetupPlayersSlots();
  void addSeat(PlayerSlot& slot, size_t index);
  void addGroup(size_t index);
  void createEmptySlots();

  void OnAddPlayerButtonClicked();
  void OnDeletePlayerButtonClicked(size_t index);
  void OnIconPlayerButtonClicked(size_t index);
  void seatChanged(size_t index);
  void select(size_t index);
  PlayerSlot* currentSelected() const;
  size_t indexOf(const PlayerSlot& slot) const;

  bool teamPlayActive = false;
  std::vector<NewPlayerData_core> seats;
  std::vector<engine::Ref<PlayerSlot>> playerSlots;
  /// The free place, whose button adds players.
  engine::Ref<engine::Node> emptySlot;
  /// The type of AI players that are added.
  PlayerType defaultAIType = PlayerType::AIEasy;
};

}  // namespace game
