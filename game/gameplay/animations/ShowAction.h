#pragma once

namespace game {

class AnimationsManager;
struct ShownAction;

/// Starts what an action looks like, if the player does not see it anyway.
void ShowAction(AnimationsManager& stage, const ShownAction& action);

}  // namespace game
