#pragma once

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/CardTypes.h"

namespace game {

/// An action that the rules have just applied, for those who show it.
struct ShownAction {
  int32_t PlayerId = -1;
  /// The player at this device made it now: he knows what he did.
  bool IsLocal = false;
  /// Among the done ones.
  Entity Done;
  ActionInfo Answer;
  /// For what its card is played, as far as the same move tells.
  PersonalityType PlayedAs = PersonalityType::NoType;
};

}  // namespace game
