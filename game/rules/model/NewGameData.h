#pragma once

#include "game/foundation/JsonDictionary.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GameTypes.h"

namespace game {

/// The settings of one player for a new game. The menus store them, too.
struct NewPlayerData : NewPlayerData_core {
  NewPlayerData() = default;
  explicit NewPlayerData(const NewPlayerData_core& seat) : NewPlayerData_core(seat) {}
  explicit NewPlayerData(const JsonDictionary& dict);

  JsonDictionary toDict() const;
};

/// The options for a new game.
class NewGameData : public NewGameData_core {
public:
  NewGameData() = default;
  /// Reads the result of toDict. Missing values keep their defaults.
  explicit NewGameData(const JsonDictionary& dict);
  /// A copy without the tutorial data.
  std::unique_ptr<NewGameData_core> GetCopy() const override;
  JsonDictionary toDict() const;

  game::MapName MapName = game::MapName::Invalid;
  game::GameModeType GameModeType = game::GameModeType::SingleGame;
  std::optional<game::RulesDataContainer> RulesDataContainer;

  /// The options of the next game, which the menus fill in. If the program still holds an object of the base class, it
  /// is first replaced by a NewGameData that takes over only its tutorial data.
  static NewGameData& Instance();

  void SortPlayersInColorOrder();
};

}  // namespace game
