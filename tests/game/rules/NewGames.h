#pragma once

#include "game/foundation/EnumNames.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/NewGameData.h"

namespace game {

inline void PrintTo(ActionStatus status, std::ostream* out) {
  *out << NameOf(status);
}

/// The rules without any variant.
inline RulesDataContainer PlainRules() {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  return rules;
}

/// The settings of a new game. The first seat is for a human, all others for AI players.
inline NewGameData NewGame(int seats, MapName map = MapName::Italy, const RulesDataContainer& rules = PlainRules()) {
  NewGameData data;
  data.GameName = "Test";
  data.MapName = map;
  for (int seat = 0; seat < seats; ++seat) {
    const PlayerType type = seat == 0 ? PlayerType::Human : PlayerType::AIEasy;
    data.PlayersData.push_back({"Player", type, static_cast<PlayerColor>(seat + 1)});
  }
  data.RulesDataContainer = rules;
  return data;
}

}  // namespace game
