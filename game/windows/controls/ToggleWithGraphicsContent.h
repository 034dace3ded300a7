#pragma once

#include "engine/interface/Toggle.h"
#include "game/windows/controls/GraphicsContent.h"

namespace game {

/// A toggle whose colours reach all graphics that it is made of, but for its check mark.
class ToggleWithGraphicsContent : public WithGraphicsContent<engine::Toggle> {};

}  // namespace game
