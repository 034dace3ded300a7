#include "game/online/menus/talk/NotificationMessegesListView.h"

#include <algorithm>

#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/talk/MultiplayerNotificationsHelperTolvarine.h"

namespace game {

namespace {

/// Seconds between two updates of the lines' ages and of their authors' online status.
constexpr double RefreshLoopPeriod = 10;
/// How near to its end the list has to be scrolled to follow new lines, as a part of the whole way (0 to 1). A user who
/// reads further up isn't disturbed.
constexpr float NearEnd = 0.02f;

}  // namespace

ITalk& NotificationMessegesListView::talk() const {
  return *GetScene().Service<OnlineDesk>().Talk;
}

void NotificationMessegesListView::OnEnabled() {
  if (Type == ContentType::NOTIFICATIONS) {
    ListenWhileEnabled(talk().OnNotification, [this](const NotificationEntry&) { refreshWholeContent(false); });
    ListenWhileEnabled(talk().OnNotificationsChanged, [this] { refreshWholeContent(false); });
  } else {
    ListenWhileEnabled(talk().OnLines, [this](Chat where, const std::vector<ChatLine>& lines) {
      if (where == chat()) refreshWholeContent(std::ranges::any_of(lines, &ChatLine::IsSenderLocal));
    });
    ListenWhileEnabled(talk().OnLinesChanged, [this](Chat where) {
      if (where == chat()) refreshWholeContent(false);
    });
  }
  refreshWholeContent(true);
  StartRoutine(refreshLoopCorountime());
}

std::vector<MessageBar> NotificationMessegesListView::getMssagesDefinitions() const {
  using Helper = MultiplayerNotificationsHelperTolvarine;
  std::vector<MessageBar> bars;
  if (Type == ContentType::NOTIFICATIONS) {
    std::ranges::transform(talk().Notifications(), std::back_inserter(bars),
                           Helper::GetChatNewsNotificationsParameters);
  } else {
    const bool isTeamPlay = Helper::IsInTeamPlay(*GetScene().Service<OnlineDesk>().Rooms);
    for (const auto& line : talk().Lines(chat())) {
      bars.push_back(Helper::GetNotificationSetupParametersForChatMessage(line, isTeamPlay));
    }
  }
  return bars;
}

void NotificationMessegesListView::refreshWholeContent(bool leadsToEnd) {
  const bool sawEnd = Scrolling->NormalizedPosition().y < NearEnd;
  Bars.Show(getMssagesDefinitions(),
            [](NotificationMessageView& bar, const MessageBar& content) { bar.Setup(content); });
  NothingElement->SetActive(Bars.Size() == 0);
  UpdateReadStateIfVisible();
  if (leadsToEnd || sawEnd) StartRoutine(scrollToEnd());
}

void NotificationMessegesListView::UpdateReadStateIfVisible() {
  if (Type == ContentType::NOTIFICATIONS) {
    talk().MarkNotificationsAsRead();
  } else {
    talk().MarkLinesAsRead(chat());
  }
}

engine::Routine NotificationMessegesListView::refreshLoopCorountime() {
  for (;;) {
    co_await engine::Seconds(RefreshLoopPeriod);
    refreshWholeContent(false);
  }
}

/// Scrolls to the end of the list. It waits until the new lines and then the list have been laid out, because their
/// heights aren't known before.
engine::Routine NotificationMessegesListView::scrollToEnd() {
  co_await engine::EndOfFrame();
  co_await engine::NextFrame();
  Scrolling->StopMovement();
  Scrolling->SetNormalizedPosition(engine::Vertical, 0);
}

engine::Button* NotificationMessegesListView::LatestButton() const {
  const auto bars = Bars.Shown();
  for (auto bar = bars.rbegin(); bar != bars.rend(); ++bar) {
    auto* news = dynamic_cast<NewsMessageView*>(bar->Get());
    if (news && news->ActionButton->GetNode().IsActive()) return news->ActionButton.Get();
  }
  return nullptr;
}

NotificationMessageView* NotificationMessegesListView::GetRoomNotificationIfExists(const std::string& roomId) const {
  const auto bars = Bars.Shown();
  const auto found = std::find_if(bars.rbegin(), bars.rend(), [&](const auto& bar) {
    const auto& news = bar->Content().Notification;
    return news && !roomId.empty() && news->RoomId == roomId;
  });
  return found == bars.rend() ? nullptr : found->Get();
}

}  // namespace game
