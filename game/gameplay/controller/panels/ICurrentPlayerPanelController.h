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

/// Colonists in a storehouse, and those of them that leave it.
struct StorehouseColonists {
  int32_t Land = 0;
  int32_t Sea = 0;
  int32_t SpentLand = 0;
  int32_t SpentSea = 0;
};

/// The panel of the player who decides: his storehouse and coins, and the three buttons of a turn.
class ICurrentPlayerPanelController {
public:
  struct StandIn;
  virtual ~ICurrentPlayerPanelController() = default;

  engine::Event<void()> OnBackClicked;
  engine::Event<void()> OnConfirmTurnClicked;
  engine::Event<void()> OnSkipClicked;

  /// A press on Confirm, or on whatever stands for it elsewhere.
  virtual void ConfirmAction() = 0;
  virtual void SetBackButtonInteractable(bool interactable) = 0;
  /// It can be clicked either way.
  virtual void SetConfirmButtonInteractable(bool interactable) = 0;
  virtual void SetConfirmButtonStateIcon(ConfirmButtonType type) = 0;
  virtual void SetConfirmButtonTooltip(ConfirmButtonType type, const std::string& text) = 0;
  virtual void SetSkipButtonVisible(bool visible) = 0;

  /// What the model says, without any preview.
  virtual void Refresh() = 0;
  virtual void RefreshCurrentPlayerPanel(int32_t playerId, Entity player) = 0;

  // Previews. The model does not know of them.
  virtual std::vector<StorehouseGoodStatus> GetStorageGoodList(int32_t playerId, Entity storehouse) const = 0;
  /// With the colonists that the player has.
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, int32_t playerId,
                                 TransactionType type) = 0;
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, const StorehouseColonists& colonists,
                                 int32_t playerId, TransactionType type) = 0;
  virtual void SetCoins(int32_t coins) = 0;
  virtual void SetAdditionalCoins(int32_t additionalCoins) = 0;
  virtual void SetRomanCastleSelected(bool selected) = 0;

  /// It flies from a place of the board into the storehouse.
  virtual void AddGoodAnim(GoodType good, const glm::vec3& worldPosition, double time, float startScale,
                           std::function<void()> afterAnimation) = 0;
  /// Where the sign of the card stands that the player played last.
  virtual engine::Node* GetLastActionImage() const = 0;
  /// The sign of the card that doubles a Prefect's good; null where another player is shown.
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
