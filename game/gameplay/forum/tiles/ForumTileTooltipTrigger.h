#pragma once

#include "game/rules/model/State.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

/// A tooltip with the name and the effect of a forum tile.
class ForumTileTooltipTrigger : public TooltipTriggerBase {
public:
  void SetForumTile(const ForumTile& shown) { tile = shown; }
  /// Shows the tooltip, except while a window with a decision is open, because such a window describes its tiles
  /// itself. Returns whether the tooltip is shown.
  bool Show() override;

private:
  ForumTile tile{};
};

}  // namespace game
