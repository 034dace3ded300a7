#pragma once

namespace game {

class AnimationsManager;
struct ShownAction;

/// Starts the animations of an action. Some are only for actions of opponents and in replays, since the local player
/// sees what he does.
void ShowAction(AnimationsManager& stage, const ShownAction& action);

}  // namespace game
