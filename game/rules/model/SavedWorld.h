#pragma once

#include <string_view>

#include "game/rules/model/Entity.h"

namespace engine {
class World;
}

namespace game {

/// Whether all components of an entity have values that are possible in a game (see HasKnownValues in KnownValues.h).
bool HasKnownValues(const engine::World& world, Entity entity);

/// Checks a loaded world for everything that the rules and the AI rely on. Returns a description of the first fault, or
/// an empty text if there is none.
std::string_view FaultOf(const engine::World& saved);

}  // namespace game
