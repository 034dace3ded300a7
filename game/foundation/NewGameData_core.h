#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/Enums.h"

namespace game {

/// One seat of a game. Derived records add no fields, but only ways to write and read a seat. So lists can hold seats
/// of this type by value.
struct NewPlayerData_core {
  std::string PlayerName;
  game::PlayerType PlayerType = game::PlayerType::Invalid;
  game::PlayerColor PlayerColor = game::PlayerColor::Invalid;

  friend bool operator==(const NewPlayerData_core&, const NewPlayerData_core&) = default;
};

/// Which chapter of the tutorial a game plays.
struct TutorialData_core {
  game::TutorialMode TutorialMode = game::TutorialMode::Invalid;
  int16_t Arc = 0;
  int16_t Chapter = 0;

  friend bool operator==(const TutorialData_core&, const TutorialData_core&) = default;
};

/// The options for a new game.
class NewGameData_core {
public:
  /// Options for a local game of the present version, without name and seats.
  NewGameData_core();
  virtual ~NewGameData_core() = default;
  virtual std::unique_ptr<NewGameData_core> GetCopy() const { return std::make_unique<NewGameData_core>(*this); }

  game::GameNetworkMode GameNetworkMode = game::GameNetworkMode::Local;
  std::string GameName;
  std::string GameAppVersion;
  std::vector<NewPlayerData_core> PlayersData;
  std::optional<TutorialData_core> TutorialData;

  int GetPlayerTypeCount(PlayerType playerType) const;

  /// The options for the new game that the user is preparing in the menus. They are created at the first call.
  static NewGameData_core& Instance();
  static void SetInstance(std::unique_ptr<NewGameData_core> data);
  static void ResetInstance();
  static bool IsIstanceActive();  // Misspelt: IsInstanceActive.

private:
  static std::unique_ptr<NewGameData_core> instance;
};

}  // namespace game
