#include "game/online/menus/lobby/WaitingGamesNotice.h"

#include <algorithm>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/web/GameVersionManager.h"

namespace game {

void WaitingGamesNotice::OnEnabled() {
  show({});
  StartRoutine(signIn());
  StartRoutine(watch());
}

void WaitingGamesNotice::show(std::string_view key) {
  Sign->GetNode().Parent()->SetActive(!key.empty());
  if (!key.empty()) Sign->SetText(LanguageManager::GetLocalized(key));
}

/// Nobody is asked anything here, and nobody hears that it failed.
engine::Routine WaitingGamesNotice::signIn() {
  auto& platform = PlatformHelper_core::CurrentPlatform();
  auto verification = platform.VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType::Multiplayer, true);
  co_await verification;
  const bool isAllowed = platform.GetPermissionStateForOnlineFeature(OnlineFeatureType::Multiplayer) ==
                             OnlineFeaturePermissionState::Allowed &&
                         GameVersionManager::Instance().IsOnlinePlayAvailable();
  auto& account = *GetScene().Service<OnlineDesk>().Account;
  const bool staysSignedIn = GlobalPrefs_core::Instance().AutoLogin.Get();
  if (isAllowed && staysSignedIn && !account.IsConnected() && !account.IsSessionRenewing()) account.RenewSession(false);
}

engine::Routine WaitingGamesNotice::watch() {
  for (int looks = 0;; ++looks) {
    const auto& desk = GetScene().Service<OnlineDesk>();
    if (desk.Rooms->IsInLobby() && looks % desk.Kind->ListsPerQuestion == 0) desk.Rooms->RefreshLists();
    const auto saved = desk.Rooms->Lists().Saved;
    const bool isExpected = std::ranges::any_of(saved, &RoomEntry::IsLocalPlayerMoveExpected);
    const bool hasEnded = std::ranges::any_of(desk.Talk->Notifications(), [](const NotificationEntry& news) {
      return news.Type == PushNotificationType::EndGame && news.RoomExists && !news.Read;
    });
    show(isExpected ? "LKey_It's Your Turn!" : hasEnded ? "LKey_GameFinished" : "");
    co_await engine::Seconds(desk.Kind->ListPeriod);
  }
}

}  // namespace game
