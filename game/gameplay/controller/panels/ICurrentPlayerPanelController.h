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
  virtual ~ICurrentPlayerPanelController();

  engine::Event<void()> OnBackClicked;
  engine::Event<void()> OnConfirmTurnClicked;
  engine::Event<void()> OnSkipClicked;
  engine::Event<void()> OnTilesPanelDeactivated;

  /// As a click on Confirm would.
  virtual void ConfirmAction() { OnConfirmTurnClicked(); }
  virtual void SetBackButtonInteractable(bool /*interactable*/) {}
  /// It can be clicked either way.
  virtual void SetConfirmButtonInteractable(bool /*interactable*/) {}
  virtual void SetConfirmButtonStateIcon(ConfirmButtonType /*type*/) {}
  virtual void SetConfirmButtonTooltip(ConfirmButtonType /*type*/, const std::string& /*text*/) {}
  virtual void SetSkipButtonVisible(bool /*visible*/) {}

  /// What the model says, without any preview.
  virtual void Refresh(bool /*animating*/) {}
  virtual void RefreshCurrentPlayerPanel(int32_t /*playerId*/, Entity /*player*/) {}

  // Previews. The model does not know of them.
  virtual std::vector<StorehouseGoodStatus> GetStorageGoodList(int32_t playerId, Entity storehouse) const;
  /// With the colonists that the player has.
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& /*goods*/, int32_t /*playerId*/,
                                 TransactionType /*type*/, bool /*discardFirst*/) {}
  virtual void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& /*goods*/,
                                 const StorehouseColonists& /*colonists*/, int32_t /*playerId*/,
                                 TransactionType /*type*/, bool /*discardFirst*/) {}
  virtual void SetCoins(int32_t /*coins*/) {}
  virtual void SetAdditionalCoins(int32_t /*additionalCoins*/) {}
  virtual void SetRomanCastleSelected(bool /*selected*/) {}

  virtual void HideForumTilesPanel() {}
  /// It flies from a place of the board into the storehouse.
  virtual void AddGoodAnim(GoodType /*good*/, const glm::vec3& /*worldPosition*/, double /*time*/, float /*startScale*/,
                           std::function<void()> afterAnimation) {
    if (afterAnimation) afterAnimation();
  }
  /// Where the sign of the card stands that the player played last.
  virtual engine::Node* GetLastActionImage() const { return nullptr; }
  /// The sign of the card that doubles a Prefect's good; null where another player is shown.
  virtual engine::Node* GetPreafectusIcon(int32_t /*playerId*/) const { return nullptr; }
};

}  // namespace game
