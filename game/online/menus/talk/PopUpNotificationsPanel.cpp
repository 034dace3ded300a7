#include "game/online/menus/talk/PopUpNotificationsPanel.h"

#include <algorithm>

#include "engine/interface/Layout.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double DisplayerLoopWaitTime = 0.75;
/// How many pop-ups about the same user wait at most. The oldest one gives way to a new one.
constexpr int MostWaitingOfOneSender = 4;
constexpr double FullVisibleTime = 3.75;
constexpr engine::Pace ComingPace{.Duration = 0.45, .Curve = engine::Ease::InOutCubic};
constexpr engine::Pace GoingPace{.Duration = 0.9, .Curve = engine::Ease::Linear};
constexpr float SpacingBetweenNotificationViews = 8;
constexpr float LineHeight = 30;

bool isLineOfChat(const MessageBar& content) {
  return content.IsOnline.has_value();
}

}  // namespace

void UpperNotificationMessageView::setupView() {
  MessageBarView_core::setupView();
  show(MainImage, Content().Image);
  if (isLineOfChat(Content()) || Content().Notification) look::SetLargestSize(MessageText->GetNode(), 0, LineHeight);
}

engine::Routine PopUpNotificationView::PresentPopupNotification(float targetPosition, std::function<bool()> isNeeded) {
  const auto arrived =
      engine::Move(engine::AnchoredPositionOf(GetNode()), {0, targetPosition}, ComingPace).End().Settled();
  co_await arrived;
  if (!isNeeded) co_await engine::Seconds(FullVisibleTime);
  while (isNeeded && isNeeded()) {
    auto next = engine::NextFrame();
    co_await next;
  }
  const auto faded = engine::Move(engine::AlphaOf(*MainCanvasGroup), 0, GoingPace).End().Settled();
  co_await faded;
  GetNode().Destroy();
}

void PopUpNotificationsPanel::RequestShowNotification(const MessageBar& content, std::function<bool()> isNeeded) {
  FxSingleton_core::Instance().PlayFx(SoundType::Push);
  const auto isOfSame = [&content](const Request& waiting) {
    return !content.Sender.empty() && waiting.Content.Sender == content.Sender;
  };
  // Nobody can cover the screens of others for long by writing, or by joining and leaving again and again.
  if (std::ranges::count_if(notificationsToDisplay, isOfSame) >= MostWaitingOfOneSender) {
    notificationsToDisplay.erase(std::ranges::find_if(notificationsToDisplay, isOfSame));
  }
  notificationsToDisplay.push_back({content, std::move(isNeeded)});
  if (!displayer.IsRunning()) StartRoutine(displayerLoop(), displayer);
}

engine::Routine PopUpNotificationsPanel::displayerLoop() {
  while (!notificationsToDisplay.empty()) {
    showNext();
    co_await engine::Seconds(DisplayerLoopWaitTime);
  }
}

float PopUpNotificationsPanel::findPlace(PopUpNotificationView& view) {
  GetScene().Service<engine::Layout>().UpdateNow(view.GetRectangle());
  float top = -SpacingBetweenNotificationViews;
  auto next = notificationViews.begin();
  for (; next != notificationViews.end(); ++next) {
    const auto& place = (*next)->GetRectangle();
    const float upperEdge = place.AnchoredPosition().y;
    if (top - view.GetRectangle().Height() - SpacingBetweenNotificationViews >= upperEdge) break;
    top = upperEdge - place.Height() - SpacingBetweenNotificationViews;
  }
  notificationViews.insert(next, view);
  return top;
}

void PopUpNotificationsPanel::showNext() {
  std::erase_if(notificationViews, [](const auto& view) { return !view; });
  if (notificationViews.size() == MaxNotificationsCountOnScreen) return;
  auto& view = *GetNode().AddChild("Notification", BuildPopUpNotificationView).Find<PopUpNotificationView>();
  const auto [content, isNeeded] = std::move(notificationsToDisplay.front());
  notificationsToDisplay.erase(notificationsToDisplay.begin());
  view.NotificationMessageView->Setup(content);
  // A pop-up that can't be clicked lets clicks through to what is behind it.
  view.MainCanvasGroup->SetBlocksHits(content.Notification.has_value());
  if (content.Notification) {
    view.Listen(view.PopupButton->OnClick,
                [this, news = *content.Notification](engine::Node&) { OnPopupNotificationClicked(news); });
  }
  const float place = findPlace(view);
  view.GetRectangle().SetAnchoredPosition({0, view.GetRectangle().Height()});
  view.StartRoutine(view.PresentPopupNotification(place, isNeeded));
}

}  // namespace game
