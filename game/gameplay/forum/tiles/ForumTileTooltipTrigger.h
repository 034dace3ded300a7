#pragma once

#include "game/rules/model/State.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

/// Says who a forum tile is and what it does.
class ForumTileTooltipTrigger : public TooltipTriggerBase {
public:
  void SetForumTile(const ForumTile& shown) { tile = shown; }
  /// Not while the window of a decision is open: it explains its tiles itself.
  bool Show() override;

private:
  ForumTile tile{};
};

}  // namespace game
