#pragma once

namespace engine {
class World;
}

namespace game {

/// Whether a world that came from outside holds what the rules and the AI take for granted: as many seats as a game can
/// have, personalities that exist, and no number that could not be counted up to.
bool IsWorldOfAGame(const engine::World& saved);

}  // namespace game
