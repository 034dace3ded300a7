#pragma once

#include <cstdint>
#include <vector>

#include "game/gameplay/forum/fishmarket/PlayerCrest.h"

namespace game {

enum class PlayerColor : int32_t;

/// The tokens that stand at one spot of the fish market, or wait before it.
class FishMarketCrestContainer : public engine::Element {
public:
  /// With the token of the current player in front of the others.
  void Refresh(const std::vector<int32_t>& playerIds, int32_t currentPlayerId);

  /// None where he has no token here.
  PlayerCrest* CrestOf(int32_t playerId) const;
  /// Where the first token stands, in the world.
  glm::vec3 FrontPlace() const;

private:
  PlayerCrest& crestFor(PlayerColor color);

  std::vector<engine::Ref<PlayerCrest>> crests;
};

}  // namespace game
