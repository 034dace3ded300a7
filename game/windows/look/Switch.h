#pragma once

#include <initializer_list>
#include <string_view>

#include "game/windows/controls/toggles/SwitchController.h"

namespace game::look {

/// Adds a row of buttons with these captions, of which one is chosen at a time.
SwitchController& AddSwitch(engine::Node& parent, std::string name, std::initializer_list<std::string_view> keys);

}  // namespace game::look
