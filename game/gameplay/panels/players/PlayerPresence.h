#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace engine {
struct Picture;
class Scene;
}  // namespace engine

namespace game {

/// Whether a person is there who plays from another device, and how long the others still wait for him.
struct PlayerPresence {
  const engine::Picture* Icon = nullptr;
  std::string Text;
};

/// Nothing for an AI player, and in a game at one device.
std::optional<PlayerPresence> PresenceOf(engine::Scene& scene, int32_t playerId);

}  // namespace game
