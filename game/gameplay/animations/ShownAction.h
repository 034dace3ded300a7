#pragma once

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/CardTypes.h"

namespace game {

/// An action that has just been made in the game, with everything that its animation needs to know.
struct ShownAction {
  int32_t PlayerId = -1;
  /// Whether the local player has made this action. False in replays, even for his own actions.
  bool IsLocal = false;
  /// The entity of the action in the game.
  Entity Done;
  ActionInfo Answer;
  /// The personality that the player has chosen for a played card; NoType if the same move contains no such choice.
  PersonalityType PlayedAs = PersonalityType::NoType;
};

}  // namespace game
