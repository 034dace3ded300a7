#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// The forum tiles of the player.
class IForumPanelViewController {
public:
  virtual ~IForumPanelViewController() = default;

  engine::Event<void()> RequestRefreshMainButtons;

  virtual void Refresh(bool /*animating*/) {}
  /// While one is selected, the main buttons serve it and not the input state.
  virtual Entity SelectedTile() const { return {}; }
  virtual void SelectTile(Entity /*tile*/) {}
  virtual void ResetSelectedTile() {}
  /// A tile is looked at closely.
  virtual bool IsTileDetailsPanelVisible() const { return false; }
  /// These of his tiles have just worked by themselves.
  virtual void ShowHelp(const std::vector<ForumTileType>& /*tiles*/) {}
  virtual void PlayConfirmParticles() {}
  virtual void SetParticlesVisible(bool /*visible*/) {}

  // What an opponent does with tiles, for all to see.
  virtual engine::Ticket AnimateGainTileForNonLocal(Entity /*tile*/) { return {}; }
  virtual engine::Ticket AnimatePlayTileForNonLocal(const std::vector<Entity>& /*tiles*/) { return {}; }
};

}  // namespace game
