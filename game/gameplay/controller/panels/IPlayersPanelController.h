#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <map>
#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"

namespace engine {
class Node;
}

namespace game {

/// The panel of all players.
class IPlayersPanelController {
public:
  virtual ~IPlayersPanelController() = default;

  virtual void Refresh(bool /*animating*/) {}
  /// With this player as the current one.
  virtual void CustomRefreshPlayersPanel(int32_t /*playerId*/) {}
  /// What each player is about to gain. Nothing clears it.
  virtual void RefreshTransactions(const std::map<int32_t, std::vector<GoodTypeWithQuantity>>& /*gains*/) {}
  virtual void SetDefault() {}
  /// It flies from a place of the board to that player.
  virtual void AddGoodAnim(int32_t /*playerId*/, GoodType /*good*/, const glm::vec3& /*worldPosition*/, double /*time*/,
                           float /*startScale*/, std::function<void()> afterAnimation) {
    if (afterAnimation) afterAnimation();
  }
  /// The same for a coin.
  virtual void AddCoinAnim(int32_t /*playerId*/, const glm::vec3& /*worldPosition*/, double /*time*/,
                           float /*startScale*/, std::function<void()> afterAnimation) {
    if (afterAnimation) afterAnimation();
  }
  /// Where the sign of the card stands that he played last.
  virtual engine::Node* GetLastActionImage(int32_t /*playerId*/) const { return nullptr; }
  /// The sign of the card that doubles a Prefect's good.
  virtual engine::Node* GetPreafectusIcon(int32_t /*playerId*/) const { return nullptr; }
};

}  // namespace game
