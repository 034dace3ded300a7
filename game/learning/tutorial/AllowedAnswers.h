#pragma once

#include "game/learning/tutorial/TutorialSteps.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

/// What the player is taught now.
struct TutorialTask {
  TutorialStateType Type{};
  /// He has chosen something that he has to take back first.
  bool IsWrong = false;
};

/// Whether the player may give that answer then. What no step teaches is free at any time.
bool IsAllowedIn(const TutorialTask& task, const ActionInfo& answer, const TutorialHelper& game);

}  // namespace game
