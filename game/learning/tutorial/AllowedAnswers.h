#pragma once

#include "game/learning/tutorial/TutorialSteps.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

/// Whether the player may answer an expected action in this way during a step. Answers that no step teaches are always
/// allowed.
bool IsAllowedIn(TutorialStateType step, const ActionInfo& answer, const TutorialHelper& game);

}  // namespace game
