#pragma once

namespace game {

class AnimationsManager;
struct ShownAction;

/// Starts the animation of an action. Some kinds of actions are only animated for opponents and in replays, because the
/// local player sees directly what he does.
void ShowAction(AnimationsManager& stage, const ShownAction& action);

}  // namespace game
