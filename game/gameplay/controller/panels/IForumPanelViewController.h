#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The forum tiles of the player, which a switch in his panel slides in and out.
class IForumPanelViewController {
public:
  struct StandIn;
  virtual ~IForumPanelViewController() = default;

  engine::Event<void()> RequestRefreshMainButtons;
  /// Raised after the tiles have been switched off.
  engine::Event<void()> OnTilesPanelDeactivated;

  virtual void Refresh() = 0;
  /// The selected tile, or null. While a tile is selected, the main buttons play or deselect it.
  virtual Entity SelectedTile() const = 0;
  virtual void SelectTile(Entity tile) = 0;
  virtual void ResetSelectedTile() = 0;
  /// Slides the tiles in or out, and deselects the selected one.
  virtual void SwitchTilesView(bool visible) = 0;
  /// Slides the tiles out if they are visible.
  virtual void HideForumTilesPanel() = 0;
  /// Lets the switch of the tiles glow once.
  virtual void PlayConfirmParticles() = 0;
  /// Sets whether the switch of the tiles glows.
  virtual void SetParticlesVisible(bool visible) = 0;

  // Animations of an opponent's tiles. The returned ticket is settled at the end of the animation.
  virtual engine::Ticket AnimateGainTileForNonLocal(Entity tile) = 0;
  virtual engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>& tiles) = 0;
};

struct IForumPanelViewController::StandIn : IForumPanelViewController {
  void Refresh() override {}
  Entity SelectedTile() const override { return {}; }
  void SelectTile(Entity) override {}
  void ResetSelectedTile() override {}
  void SwitchTilesView(bool) override {}
  void HideForumTilesPanel() override {}
  void PlayConfirmParticles() override {}
  void SetParticlesVisible(bool) override {}
  engine::Ticket AnimateGainTileForNonLocal(Entity) override { return {}; }
  engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>&) override { return {}; }
};

}  // namespace game
