#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// The forum tiles of the player.
class IForumPanelViewController {
public:
  struct StandIn;
  virtual ~IForumPanelViewController() = default;

  engine::Event<void()> RequestRefreshMainButtons;

  virtual void Refresh() = 0;
  /// The selected tile, or null. While a tile is selected, the main buttons play or deselect it.
  virtual Entity SelectedTile() const = 0;
  virtual void SelectTile(Entity tile) = 0;
  virtual void ResetSelectedTile() = 0;
  /// Shows that these tiles have just helped the player automatically.
  virtual void ShowHelp(const std::vector<ForumTileType>& tiles) = 0;
  virtual void PlayConfirmParticles() = 0;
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
  void ShowHelp(const std::vector<ForumTileType>&) override {}
  void PlayConfirmParticles() override {}
  void SetParticlesVisible(bool) override {}
  engine::Ticket AnimateGainTileForNonLocal(Entity) override { return {}; }
  engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>&) override { return {}; }
};

}  // namespace game
