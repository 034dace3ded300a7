#pragma once

#include <string_view>

#include "engine/world/ComponentType.h"

namespace game {

/// The class of the input state in which a player answers that kind of expected action. Empty where there is none: then
/// the current state goes on.
std::string_view StateOfExpected(engine::ComponentType expected);

}  // namespace game
