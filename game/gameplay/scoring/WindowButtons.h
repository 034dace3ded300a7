#pragma once

#include "game/windows/input/ActionType.h"

namespace game {

class ViewController;

/// What the gamepad does in every window that tells of players and points: it asks for help, or leaves for the player's
/// panel. False for any other button. A pop-up above the window takes them all.
bool PressWindowButton(ViewController& window, ActionType button);

}  // namespace game
