#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace engine {
struct Picture;
class Scene;
}  // namespace engine

namespace game {

/// The icon and the text that show whether an online player is present, and if not, how long the others still wait for
/// him.
struct PlayerPresence {
  const engine::Picture* Icon = nullptr;
  std::string Text;
};

/// Returns the icon and the text for a player. nullopt for AI players, and in games that aren't online.
std::optional<PlayerPresence> PresenceOf(engine::Scene& scene, int32_t playerId);

}  // namespace game
