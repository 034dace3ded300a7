#pragma once

#include <vector>

#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/panels/player/PlayerGoodsAnimationManager.h"
#include "game/gameplay/panels/players/PlayersPanelElement.h"

namespace game {

/// The list of the other players in the order of turns, beginning after the player who has his own panel at the lower
/// edge.
class PlayersPanelController : public engine::Component, public IPlayersPanelController {
public:
  engine::Ref<engine::Node> Rows;
  engine::Ref<PlayerGoodsAnimationManager> FlyingGoods;

  /// Requests a refresh, which happens once at the end of the frame.
  void Refresh() override;
  void CustomRefreshPlayersPanel(int32_t playerId) override;
  void RefreshTransactions(const std::map<int32_t, std::vector<GoodTypeWithQuantity>>& gains) override;
  void SetDefault() override;
  void AnimateScoreCounter() override;
  void AddGoodAnim(int32_t playerId, GoodType good, const glm::vec3& worldPosition, double time, float startScale,
                   std::function<void()> afterAnimation) override;
  void AddCoinAnim(int32_t playerId, const glm::vec3& worldPosition, double time, float startScale,
                   std::function<void()> afterAnimation) override;
  engine::Node* GetLastActionImage(int32_t playerId) const override;
  engine::Node* GetPreafectusIcon(int32_t playerId) const override;

  PlayersPanelElement* GetPlayersPanelElement(int32_t playerId) const;

protected:
  void OnCreated() override;
  void OnEnabled() override { refreshRequested = true; }
  void OnLateUpdate() override;

private:
  void show(const ReadableGame& model, int32_t ownPlayer);
  void showCurrentPlayer(int32_t playerId);

  std::vector<engine::Ref<PlayersPanelElement>> elements;
  int32_t shownCurrent = -1;
  bool refreshRequested = false;
};

}  // namespace game
