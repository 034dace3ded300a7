#pragma once

#include <cstdint>
#include <vector>

#include "game/gameplay/forum/fishmarket/PlayerCrest.h"

namespace game {

enum class PlayerColor : int32_t;

/// The players' tokens at one spot of the fish market, or at its entrance.
class FishMarketCrestContainer : public engine::Element {
public:
  /// The picture that is shown while nobody is here.
  engine::Ref<engine::Node> EmptySlot;

  /// Shows the tokens of these players, with the current player's in front.
  void Refresh(const std::vector<int32_t>& playerIds, int32_t currentPlayerId);

  /// The token of a player; null if he has none here.
  PlayerCrest* CrestOf(int32_t playerId) const;

private:
  PlayerCrest& crestFor(PlayerColor color);

  std::vector<engine::Ref<PlayerCrest>> crests;
};

}  // namespace game
