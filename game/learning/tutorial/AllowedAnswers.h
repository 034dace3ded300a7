#pragma once

#include "game/learning/tutorial/TutorialSteps.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

/// What the present step of the tutorial teaches.
struct TutorialTask {
  TutorialStateType Type{};
  /// Whether the player has chosen something that he has to take back first.
  bool IsWrong = false;
};

/// Whether the player may answer an expected action in this way during a task. Answers that no step teaches are always
/// allowed.
bool IsAllowedIn(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game);

}  // namespace game
