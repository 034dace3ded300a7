#pragma once

#include "game/foundation/JsonDictionary.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GameTypes.h"

namespace game {

/// A seat of a new game, as the menus remember it.
struct NewPlayerData : NewPlayerData_core {
  NewPlayerData() = default;
  explicit NewPlayerData(const NewPlayerData_core& seat) : NewPlayerData_core(seat) {}
  explicit NewPlayerData(const JsonDictionary& dict);

  JsonDictionary toDict() const;
};

/// Everything that a new game is made from.
class NewGameData : public NewGameData_core {
public:
  NewGameData() = default;
  /// What toDict wrote; what is missing keeps its default.
  explicit NewGameData(const JsonDictionary& dict);
  /// The same game outside the tutorial.
  std::unique_ptr<NewGameData_core> GetCopy() const override;
  JsonDictionary toDict() const;

  game::MapName MapName = game::MapName::Invalid;
  game::GameModeType GameModeType = game::GameModeType::SingleGame;
  std::optional<game::RulesDataContainer> RulesDataContainer;

  /// The settings that the menus are filling. Of plain ones of the base class the tutorial is kept.
  static NewGameData& Instance();

  void SortPlayersInColorOrder();
};

}  // namespace game
