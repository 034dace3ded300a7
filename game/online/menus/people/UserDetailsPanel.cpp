#include "game/online/menus/people/UserDetailsPanel.h"

#include <fmt/chrono.h>

#include <algorithm>

#include "game/foundation/GlobalConsts_core.h"
#include "game/online/menus/OnlineMessages.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

constexpr glm::vec4 OnlineColor = ColorExtender::FromBytes(74, 110, 38);
constexpr glm::vec4 OfflineColor = ColorExtender::FromBytes(168, 20, 12);
constexpr float MarginFromRow = 30;
constexpr float MarginFromEdge = 15;

/// Of today only the time, of other days only the date, as it is on this device.
std::string momentOf(int64_t milliseconds) {
  const auto local = [](int64_t moment) {
    const auto seconds = static_cast<std::time_t>(moment / 1000);
    std::tm time{};
    localtime_r(&seconds, &time);
    return time;
  };
  const std::tm then = local(milliseconds);
  const std::tm now = local(GlobalConsts_core::NowTimeInMilliseconds());
  const bool isToday = then.tm_yday == now.tm_yday && then.tm_year == now.tm_year;
  return isToday ? fmt::format("{:%H:%M}", then) : fmt::format("{:%d/%m/%Y}", then);
}

}  // namespace

void UserDetailsPanel::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(AddFriendButton->Clicked, [this] { changeFriendship(true); });
  Listen(DeleteFriendButton->Clicked, [this] { changeFriendship(false); });
}

void UserDetailsPanel::OnEnabled() {
  PopUpWindow::OnEnabled();
  ListenWhileEnabled(people().OnFriendAdded, &UserDetailsPanel::onResultRecived);
  ListenWhileEnabled(people().OnFriendRemoved, &UserDetailsPanel::onResultRecived);
}

void UserDetailsPanel::Show(const Person& person, const engine::Node* row) {
  showWhenFree([this, person, row = engine::Ref<const engine::Node>(row)] {
    userInfo = person;
    setup();
    showWindow(placeBeside(row.Get()));
  });
}

void UserDetailsPanel::setup() {
  const bool isOnline = people().IsOnline(userInfo.Id);
  const bool isFriend = people().IsFriend(userInfo.Id);
  const bool isLocal = GetScene().Service<OnlineDesk>().Account->Own().Id == userInfo.Id;
  TitleLabel->SetPlainText(userInfo.DisplayName);
  OnlineLabel->SetText(LanguageManager::GetLocalized(isOnline ? "LKey_Online" : "LKey_Offline"));
  OnlineLabel->SetColor(isOnline ? OnlineColor : OfflineColor);
  LastSeenLabel->GetNode().SetActive(!isOnline && userInfo.LastLogin != 0);
  LastSeenLabel->SetText(FillText(LanguageManager::GetLocalized("LKey_LastSeen"), {momentOf(userInfo.LastLogin)}));
  ThatsYouLabel->SetActive(isLocal);
  AddFriendButton->GetNode().SetActive(!isLocal && !isFriend);
  DeleteFriendButton->GetNode().SetActive(!isLocal && isFriend);
}

glm::vec2 UserDetailsPanel::placeBeside(const engine::Node* row) const {
  const auto* list = row ? engine::Rectangle::Find(*row) : nullptr;
  if (!list) return DefaultAnchorPosition;
  const auto& screen = *engine::Rectangle::Find(*GetNode().Parent());
  const glm::vec2 panel = engine::Rectangle::Find(*MainWindow)->Size();
  const engine::Rect area = list->LocalRect();
  const engine::Rect room = screen.LocalRect();
  const float left = list->ConvertTo(screen, area.Min).x - MarginFromRow - panel.x / 2;
  const float right = list->ConvertTo(screen, area.Max()).x + MarginFromRow + panel.x / 2;
  const glm::vec2 border = panel / 2.f + MarginFromEdge;
  const bool fitsOnTheRight = right + border.x <= room.Max().x;
  const glm::vec2 wanted{fitsOnTheRight ? right : left, list->ConvertTo(screen, area.Center()).y};
  const glm::vec2 least = room.Min + border;
  return (glm::clamp(wanted, least, glm::max(least, room.Max() - border)) - room.Min) / room.Size;
}

void UserDetailsPanel::SelectDefaultSelectable() {
  for (const auto& button : {AddFriendButton, DeleteFriendButton}) {
    auto* selectable = button->GetNode().Find<SelectableComponent>();
    if (selectable->IsActive() && selectable->Enter(NavigationDirection::DOWN)) return;
  }
  PopUpWindow::SelectDefaultSelectable();
}

void UserDetailsPanel::changeFriendship(bool isRequested) {
  if (std::exchange(isWaiting, true)) return;
  LoadingPopUpWindow_core::Instance().Show();
  const std::string id = userInfo.Id;
  if (isRequested ? people().AddFriend(id) : people().RemoveFriend(id)) return;
  Close();
  PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp();
}

void UserDetailsPanel::onResultRecived(const std::string& userId, bool success, const std::string& message) {
  if (!isWaiting || userId != userInfo.Id) return;
  Close();
  if (!success) ShowOperationFailed(message);
}

void UserDetailsPanel::Close() {
  if (std::exchange(isWaiting, false)) LoadingPopUpWindow_core::Instance().Close();
  PopUpWindow::Close();
}

}  // namespace game
