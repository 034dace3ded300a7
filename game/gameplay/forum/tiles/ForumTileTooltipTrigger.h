#pragma once

#include "game/rules/model/Enumerations.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

/// Says who a forum tile is and what it does.
class ForumTileTooltipTrigger : public TooltipTriggerBase {
public:
  void SetForumTileType(ForumTileType tile) { type = tile; }
  /// Not while the window of a decision is open: it explains its tiles itself.
  bool Show() override;

private:
  ForumTileType type = ForumTileType::NoType;
};

}  // namespace game
