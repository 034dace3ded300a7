#pragma once

#include "engine/interface/Label.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"

namespace game {

/// Says in the main menu why nobody can play online now. Otherwise it is hidden.
class OnlineMultiplayerIssueBadge : public engine::Component {
public:
  engine::Ref<engine::Label> TextLabel;
  engine::Ref<game::TextTooltipTrigger> TooltipTrigger;

  void RefreshBadgeForCurrentOnlimeMultiplayerState();
};

}  // namespace game
