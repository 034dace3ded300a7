#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/gameplay/controller/ConfirmButtonType.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Entity.h"

namespace engine {
class Node;
}

namespace game {

/// The colonists in a storehouse, and how many of them will leave when the player confirms his current choice.
struct StorehouseColonists {
  int32_t Land = 0;
  int32_t Sea = 0;
  int32_t SpentLand = 0;
  int32_t SpentSea = 0;
};

/// The panel of the player who has to act: his storehouse, his coins, and the main buttons.
class ICurrentPlayerPanelController {
public:
  struct StandIn;
  virtual ~ICurrentPlayerPanelController() = default;

  engine::Event<void()> OnBackClicked;
  engine::Event<void()> OnConfirmTurnClicked;
  engine::Event<void()> OnSkipClicked;

  /// Does the same as a press on Confirm.
  virtual void ConfirmAction() = 0;
  virtual void SetBackButtonInteractable(bool interactable) = 0;
  /// Sets whether Confirm looks enabled. The button can be clicked in both cases.
  virtual void SetConfirmButtonInteractable(bool interactable) = 0;
  virtual void SetConfirmButtonStateIcon(ConfirmButtonType type) = 0;
  virtual void SetConfirmButtonTooltip(ConfirmButtonType type, const std::string& text) = 0;
  virtual void SetSkipButtonVisible(bool visible) = 0;

  /// Shows the state of the game, without any preview.
  virtual void Refresh() = 0;
  virtual void RefreshCurrentPlayerPanel(int32_t playerId, Entity player) = 0;

  // Previews of changes that the player hasn't confirmed yet.
  /// Returns the goods that are in the storehouse now. For a preview, the caller changes this list and passes it to
  /// RefreshStorehouse.
  virtual std::vector<StorehouseGoodStatus> GetStorageGoodList(int32_t playerId, Entity storehouse) const = 0;
  /// Shows a preview of the goods, with the colonists that the player has now.
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, int32_t playerId,
                                 TransactionType type) = 0;
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, const StorehouseColonists& colonists,
                                 int32_t playerId, TransactionType type) = 0;
  /// Sets the number that is shown as the player's coins.
  virtual void SetCoins(int32_t coins) = 0;
  /// Shows beside the player's coins what he would gain, or pay if the number is negative. 0 hides the number.
  virtual void SetAdditionalCoins(int32_t additionalCoins) = 0;
  virtual void SetRomanCastleSelected(bool selected) = 0;

  /// Animates a good that flies from a position in the world into the storehouse. `time` is the duration in seconds.
  virtual void AddGoodAnim(GoodType good, const glm::vec3& worldPosition, double time, float startScale,
                           std::function<void()> afterAnimation) = 0;
  /// The node that shows the card that the player played last.
  virtual engine::Node* GetLastActionImage() const = 0;
  /// The node that shows the title Praefectus Magnus. Null if the panel shows another player.
  virtual engine::Node* GetPreafectusIcon(int32_t playerId) const = 0;
};

struct ICurrentPlayerPanelController::StandIn : ICurrentPlayerPanelController {
  void ConfirmAction() override { OnConfirmTurnClicked(); }
  void SetBackButtonInteractable(bool) override {}
  void SetConfirmButtonInteractable(bool) override {}
  void SetConfirmButtonStateIcon(ConfirmButtonType) override {}
  void SetConfirmButtonTooltip(ConfirmButtonType, const std::string&) override {}
  void SetSkipButtonVisible(bool) override {}
  void Refresh() override {}
  void RefreshCurrentPlayerPanel(int32_t, Entity) override {}
  std::vector<StorehouseGoodStatus> GetStorageGoodList(int32_t, Entity) const override { return {}; }
  void RefreshStorehouse(const std::vector<StorehouseGoodStatus>&, int32_t, TransactionType) override {}
  void RefreshStorehouse(const std::vector<StorehouseGoodStatus>&, const StorehouseColonists&, int32_t,
                         TransactionType) override {}
  void SetCoins(int32_t) override {}
  void SetAdditionalCoins(int32_t) override {}
  void SetRomanCastleSelected(bool) override {}
  void AddGoodAnim(GoodType, const glm::vec3&, double, float, std::function<void()> afterAnimation) override {
    if (afterAnimation) afterAnimation();
  }
  engine::Node* GetLastActionImage() const override { return nullptr; }
  engine::Node* GetPreafectusIcon(int32_t) const override { return nullptr; }
};

}  // namespace game
