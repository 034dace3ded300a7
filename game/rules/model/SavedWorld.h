#pragma once

#include <string_view>

#include "game/rules/model/Entity.h"

namespace engine {
class World;
}

namespace game {

/// Whether everything on an entity is what a game can hold: members of enumerations, and numbers that could be counted
/// up to.
bool HasKnownValues(const engine::World& world, Entity entity);

/// What a world that came from outside holds, or lacks, though the rules and the AI take for granted that no game does:
/// empty for the world of a game.
std::string_view FaultOf(const engine::World& saved);

}  // namespace game
