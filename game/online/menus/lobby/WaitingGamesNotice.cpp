#include "game/online/menus/lobby/WaitingGamesNotice.h"

#include <algorithm>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/web/GameVersionManager.h"
#include "game/windows/look/Look.h"

namespace game {

void WaitingGamesNotice::OnEnabled() {
  show({}, look::Gain);
  StartRoutine(signIn());
  StartRoutine(watch());
}

void WaitingGamesNotice::show(const std::string& text, const glm::vec4& color) {
  engine::Node& notice = *Sign->GetNode().Parent();
  notice.SetActive(!text.empty());
  notice.Find<engine::Graphic>()->SetColor(color);
  Sign->SetPlainText(text);
}

/// Signs in silently: without questions to the user, and without a message if it fails.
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
    showMostPressing();
    co_await engine::Seconds(desk.Kind->ListPeriod);
  }
}

void WaitingGamesNotice::showMostPressing() {
  const auto& desk = GetScene().Service<OnlineDesk>();
  const auto saved = desk.Rooms->Lists().Saved;
  const auto news = desk.Talk->Notifications();
  const auto isNew = [&news](PushNotificationType type) {
    return std::ranges::any_of(news, [type](const NotificationEntry& each) {
      // A room in which the user has lost his seat isn't in his lists, so RoomExists doesn't matter for it.
      return each.Type == type && !each.Read && (each.RoomExists || type == PushNotificationType::TimeOver);
    });
  };
  if (isNew(PushNotificationType::TimeOver)) {
    return show(Translate("LKey_PushNotificationTimeIsOverTitle"), look::Loss);
  }
  if (std::ranges::any_of(saved, &RoomEntry::IsLocalPlayerMoveExpected)) {
    return show(Translate("LKey_It's Your Turn!"), look::Gain);
  }
  show(isNew(PushNotificationType::EndGame) ? Translate("LKey_GameFinished") : "", look::Gain);
}

}  // namespace game
