#pragma once

#include <vector>

#include "game/gameplay/forum/fishmarket/PlayerCrest.h"

namespace game {

/// The tokens that stand at one spot of the fish market, or wait before it.
class FishMarketCrestContainer : public engine::Element {
public:
  /// With the token of the current player in front of the others.
  void Refresh(const std::vector<int32_t>& playerIds, int32_t currentPlayerId);

  // False where he has no token here.
  bool FadeOutPlayersCrest(int32_t playerId);
  bool StartScaleAnimation(int32_t playerId);
  /// Lets his token come here by way of these points of the world.
  bool Walk(int32_t playerId, const std::vector<glm::vec3>& way);

  /// Where the first token stands, in the world.
  glm::vec3 FrontPlace() const;

private:
  PlayerCrest* crestOf(int32_t playerId) const;
  PlayerCrest& crestFor(PlayerColor color);

  std::vector<engine::Ref<PlayerCrest>> crests;
};

}  // namespace game
