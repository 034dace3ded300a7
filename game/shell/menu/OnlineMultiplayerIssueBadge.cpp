#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"

#include "game/services/web/GameVersionManager.h"

namespace game {

void OnlineMultiplayerIssueBadge::RefreshBadgeForCurrentOnlimeMultiplayerState() {
  const auto& versions = GameVersionManager::Instance();
  const auto state = versions.OnlineMultiplayerState();
  GetNode().SetActive(!versions.IsOnlinePlayAvailable());
  if (versions.IsOnlinePlayAvailable()) return;
  TextLabel->SetText(VersionData::GetOnlineMultiplayerMessageTitleForState(state));
  TooltipTrigger->SetLocalizationKey(
      std::string(VersionData::GetOnlineMultiplayerMessageMainBodyLocalizationKeyForState(state)));
}

}  // namespace game
