#include "game/online/menus/people/UserDetailsPanel.h"

#include <algorithm>

#include "engine/interface/Layout.h"
#include "game/online/menus/OnlineMessages.h"
#include "game/online/menus/people/ReportWindow_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/Moments.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

constexpr glm::vec4 OnlineColor = ColorExtender::FromBytes(74, 110, 38);
constexpr glm::vec4 OfflineColor = ColorExtender::FromBytes(168, 20, 12);
constexpr float MarginFromRow = 30;
constexpr float MarginFromEdge = 15;

}  // namespace

void UserDetailsPanel::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(AddFriendButton->Clicked, [this] { change(&IPeople::AddFriend); });
  Listen(DeleteFriendButton->Clicked, [this] { change(&IPeople::RemoveFriend); });
  if (!BlockButton) return;
  Listen(BlockButton->Clicked, &UserDetailsPanel::OnBlockButtonClicked);
  Listen(ReportButton->Clicked, &UserDetailsPanel::OnReportButtonClicked);
}

void UserDetailsPanel::OnEnabled() {
  PopUpWindow::OnEnabled();
  for (auto* result :
       {&people().OnFriendAdded, &people().OnFriendRemoved, &people().OnBlocked, &people().OnUnblocked}) {
    ListenWhileEnabled(*result, &UserDetailsPanel::onResultRecived);
  }
  ListenWhileEnabled(people().OnFriendsChanged, &UserDetailsPanel::setup);
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown, [this](ActionType action, int) {
    if (action == ActionType::RightStickPressed && GetFirstActivePopupInstance() == this) Close();
  });
}

void UserDetailsPanel::Show(const Person& person, const engine::Node* row) {
  showWhenFree([this, person, row = engine::Ref<const engine::Node>(row)] {
    userInfo = person;
    setup();
    // The panel has to be laid out before it is placed, because its height depends on the visible buttons.
    GetNode().SetActive(true);
    GetScene().Service<engine::Layout>().UpdateNow(*engine::Rectangle::Find(*MainWindow));
    showWindow(placeBeside(row.Get()));
  });
}

UserDetailsPanel::SelectedUserStatus UserDetailsPanel::GetUserStatus() const {
  if (GetScene().Service<OnlineDesk>().Account->Own().Id == userInfo.Id) return SelectedUserStatus::ItsYou;
  if (people().IsBlocked(userInfo.Id)) return SelectedUserStatus::Blocked;
  return people().IsFriend(userInfo.Id) ? SelectedUserStatus::Friend : SelectedUserStatus::Normal;
}

void UserDetailsPanel::setup() {
  const auto status = GetUserStatus();
  const bool isLocal = status == SelectedUserStatus::ItsYou;
  const bool isBlocked = status == SelectedUserStatus::Blocked;
  const bool isOnline = people().IsOnline(userInfo.Id);
  TitleLabel->SetPlainText(userInfo.DisplayName);
  OnlineLabel->SetText(Translate(isOnline ? "LKey_Online" : "LKey_Offline"));
  OnlineLabel->SetColor(isOnline ? OnlineColor : OfflineColor);
  OnlineLabel->GetNode().SetActive(!isBlocked);
  LastSeenLabel->GetNode().SetActive(!isOnline && !isLocal && !isBlocked && userInfo.LastLogin != 0);
  LastSeenLabel->SetText(Translate("LKey_LastSeen", {TimeOrDate(userInfo.LastLogin)}));
  ThatsYouLabel->SetActive(isLocal);
  AddFriendButton->GetNode().SetActive(status == SelectedUserStatus::Normal);
  DeleteFriendButton->GetNode().SetActive(status == SelectedUserStatus::Friend);
  if (!BlockButton) return;
  BlockedPlayerInfo->SetActive(isBlocked);
  BlockButton->GetNode().SetActive(!isLocal);
  BlockButtonText->SetText(Translate(isBlocked ? "LKey_Core_Unblock" : "LKey_Core_Block"));
  ReportButton->GetNode().SetActive(!isLocal && ReportWindow_core::Instance().IsAvailable());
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
  for (const auto& button : {AddFriendButton, DeleteFriendButton, BlockButton}) {
    auto* selectable = button ? button->GetNode().Find<SelectableComponent>() : nullptr;
    if (selectable && selectable->IsActive() && selectable->Enter(NavigationDirection::DOWN)) return;
  }
  PopUpWindow::SelectDefaultSelectable();
}

void UserDetailsPanel::change(bool (IPeople::*request)(const std::string& userId)) {
  if (std::exchange(isWaiting, true)) return;
  LoadingPopUpWindow_core::Instance().Show();
  const std::string id = userInfo.Id;
  if ((people().*request)(id)) return;
  Close();
  PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp();
}

void UserDetailsPanel::onResultRecived(const std::string& userId, bool success, const std::string& message) {
  if (!isWaiting || userId != userInfo.Id) return;
  if (GetScene().Service<OnlineDesk>().Kind->DetailsStayOpen) {
    stopWaiting();
    setup();
  } else {
    Close();
  }
  if (!success) ShowOperationFailed(message);
}

void UserDetailsPanel::OnBlockButtonClicked() {
  if (people().IsBlocked(userInfo.Id)) return change(&IPeople::Unblock);
  const auto question = Translate("LKey_Core_AreYouSureYouWantToBlock", {userInfo.DisplayName}) +
                        Translate("LKey_Core_YouWontBeAbleToSeeMessages");
  const auto answer = engine::BoundTo(*this, [this](bool confirmed) {
    if (confirmed) change(&IPeople::Block);
  });
  PopUpWindowWithMessage::Instance().Show(
      question, answer, {.ConfirmKey = "Core_Block", .ConfrimButtonColor = NegativeConfrimButtonColor});
}

void UserDetailsPanel::OnReportButtonClicked() {
  Close();
  ReportWindow_core::Instance().OpenWindow(userInfo.DisplayName, userInfo.Id);
}

void UserDetailsPanel::stopWaiting() {
  if (std::exchange(isWaiting, false)) LoadingPopUpWindow_core::Instance().Close();
}

void UserDetailsPanel::Close() {
  stopWaiting();
  PopUpWindow::Close();
}

}  // namespace game
