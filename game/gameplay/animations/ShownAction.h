#pragma once

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/CardTypes.h"

namespace game {

/// An action that the rules have just applied, as the functions need it that show it.
struct ShownAction {
  int32_t PlayerId = -1;
  /// Whether the local player has just made this action. False in replays.
  bool IsLocal = false;
  /// The entity of the action in the timeline's list of done actions.
  Entity Done;
  ActionInfo Answer;
  /// The personality as which the card is played; NoType if the same move doesn't say.
  PersonalityType PlayedAs = PersonalityType::NoType;
};

}  // namespace game
