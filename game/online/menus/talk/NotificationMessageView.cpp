#include "game/online/menus/talk/NotificationMessageView.h"

#include "engine/network/WebOpener.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/talk/NotificationMessegesListView.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

constexpr engine::Edges Padding{.Left = 12, .Right = 12, .Top = 8, .Bottom = 10};
/// The user's own lines are indented by this distance.
constexpr float LocalMessageOffset = 40;

}  // namespace

void NotificationMessageView::setupView() {
  MessageBarView_core::setupView();
  RefreshSendTimeText();
  Background->SetColor(Content().BackgroundColor);
  const float offset = Content().IsLocal ? LocalMessageOffset : 0;
  Background->GetRectangle().Stretch({offset, 0, 0, 0});
  auto padding = Padding;
  padding.Left += offset;
  Column->SetPadding(padding);
}

void NotificationMessageView::RefreshSendTimeText() {
  const int64_t time = Content().SendTime;
  const auto lessThanMinute = Translate("LKey_Core_LessThanMinuteKey");
  SendTimeText->SetText(time > 0 ? GlobalConsts_core::GetTimeLeftString(time, lessThanMinute) : "");
}

void NewsMessageView::OnCreated() {
  Listen(ActionButton->Clicked, &NewsMessageView::act);
}

bool NewsMessageView::canAct() const {
  const auto& news = Content().Notification;
  if (!news) return false;
  if (Content().ButtonAction == MessageBar::Action::CheckTheOffer) return !news->Link.empty();
  if (Content().ButtonAction != MessageBar::Action::EnterRoom || news->RoomId.empty() || !news->RoomExists)
    return false;
  const auto room = GetScene().Service<OnlineDesk>().Rooms->CurrentRoom();
  return !room || room->RoomName != news->RoomId;
}

void NewsMessageView::setupView() {
  NotificationMessageView::setupView();
  ActionButton->GetNode().SetActive(canAct());
  const bool isOffer = Content().ButtonAction == MessageBar::Action::CheckTheOffer;
  ActionText->SetText(Translate(isOffer ? "LKey_CheckTheOffer" : "LKey_EnterTheRoom"));
}

void NewsMessageView::act() {
  const NotificationEntry news = *Content().Notification;
  if (Content().ButtonAction == MessageBar::Action::CheckTheOffer) {
    engine::WebOpener::OpenURL(news.Link);
  } else if (auto* list = GetNode().FindAbove<NotificationMessegesListView>()) {
    list->JoinToRoomFromChatNewsRequest(news.RoomId);
  }
}

}  // namespace game
