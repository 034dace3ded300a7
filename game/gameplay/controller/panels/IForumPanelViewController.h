#pragma once

#include <functional>
#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/Entity.h"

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
  virtual void PlayConfirmParticles() {}
  virtual void SetParticlesVisible(bool /*visible*/) {}

  // What an opponent does with tiles is shown in the middle of the screen. The call comes when that is over.
  virtual void AnimateGainTileForNonLocal(Entity /*tile*/, std::function<void()> finished) { finished(); }
  virtual void AnimatePlayTileForNonLocal(std::vector<Entity> /*tiles*/, std::function<void()> finished) { finished(); }
};

}  // namespace game
