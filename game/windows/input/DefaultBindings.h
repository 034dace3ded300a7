#pragma once

#include <vector>

namespace engine {
struct Binding;
}

namespace game {

/// The keys, buttons and axes of every ActionType, before the user changes them.
std::vector<engine::Binding> DefaultBindings();

}  // namespace game
