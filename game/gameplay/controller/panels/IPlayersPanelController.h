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

/// The panel that lists all players with their coins and goods.
class IPlayersPanelController {
public:
  struct StandIn;
  virtual ~IPlayersPanelController() = default;

  virtual void Refresh() = 0;
  /// Refreshes the panel as if it were this player's turn.
  virtual void CustomRefreshPlayersPanel(int32_t playerId) = 0;
  /// Shows what each player is about to gain. The preview stays until SetDefault is called.
  virtual void RefreshTransactions(const std::map<int32_t, std::vector<GoodTypeWithQuantity>>& gains) = 0;
  virtual void SetDefault() = 0;
  /// Lets each visible row count up to the score of its player. The scores stay visible.
  virtual void AnimateScoreCounter() = 0;
  /// Animates a good that flies from a position in the world to a player's row. `time` is the duration in seconds.
  virtual void AddGoodAnim(int32_t playerId, GoodType good, const glm::vec3& worldPosition, double time,
                           float startScale, std::function<void()> afterAnimation) = 0;
  /// Animates a coin that flies from a position in the world to a player's row. `time` is the duration in seconds.
  virtual void AddCoinAnim(int32_t playerId, const glm::vec3& worldPosition, double time, float startScale,
                           std::function<void()> afterAnimation) = 0;
  /// The node that shows the card that the player played last.
  virtual engine::Node* GetLastActionImage(int32_t playerId) const = 0;
  /// The node that shows the title Praefectus Magnus.
  virtual engine::Node* GetPreafectusIcon(int32_t playerId) const = 0;  // Misspelt: GetPraefectusIcon.
};

struct IPlayersPanelController::StandIn : IPlayersPanelController {
  void Refresh() override {}
  void CustomRefreshPlayersPanel(int32_t) override {}
  void RefreshTransactions(const std::map<int32_t, std::vector<GoodTypeWithQuantity>>&) override {}
  void SetDefault() override {}
  void AnimateScoreCounter() override {}
  void AddGoodAnim(int32_t, GoodType, const glm::vec3&, double, float, std::function<void()> afterAnimation) override {
    if (afterAnimation) afterAnimation();
  }
  void AddCoinAnim(int32_t, const glm::vec3&, double, float, std::function<void()> afterAnimation) override {
    if (afterAnimation) afterAnimation();
  }
  engine::Node* GetLastActionImage(int32_t) const override { return nullptr; }
  engine::Node* GetPreafectusIcon(int32_t) const override { return nullptr; }
};

}  // namespace game
