#pragma once

#include "engine/interface/Button.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A button that tints all its graphics when its state changes, and not only its target graphic.
class ButtonWithGraphicsContent : public WithGraphicsContent<engine::Button> {};

}  // namespace game
