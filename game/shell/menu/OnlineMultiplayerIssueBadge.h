#pragma once

#include "engine/interface/Label.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"

namespace game {

/// A sign in the main menu that says why online play isn't available now. It is hidden while online play is available.
class OnlineMultiplayerIssueBadge : public engine::Component {
public:
  engine::Ref<engine::Label> TextLabel;
  engine::Ref<game::TextTooltipTrigger> TooltipTrigger;

  void RefreshBadgeForCurrentOnlimeMultiplayerState();  // Misspelt: RefreshBadgeForCurrentOnlineMultiplayerState.
};

}  // namespace game
