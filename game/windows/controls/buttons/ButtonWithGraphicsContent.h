#pragma once

#include "engine/interface/Button.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A button whose colours reach all graphics that it is made of.
class ButtonWithGraphicsContent : public WithGraphicsContent<engine::Button> {};

}  // namespace game
