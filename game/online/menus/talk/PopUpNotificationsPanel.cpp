#include "game/online/menus/talk/PopUpNotificationsPanel.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

namespace {

constexpr double DisplayerLoopWaitTime = 0.75;
constexpr double FullVisibleTime = 3.75;
constexpr engine::Pace ComingPace{.Duration = 0.45, .Curve = engine::Ease::InOutCubic};
constexpr engine::Pace GoingPace{.Duration = 0.9, .Curve = engine::Ease::Linear};
constexpr float SpacingBetweenNotificationViews = 8;

}  // namespace

void UpperNotificationMessageView::setupView() {
  MessageBarView_core::setupView();
  show(MainImage, Content().Image);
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
  notificationsToDisplay.push_back({content, std::move(isNeeded)});
  if (!displayer.IsRunning()) StartRoutine(displayerLoop(), displayer);
  FxSingleton_core::Instance().PlayFx(SoundType::Push);
}

engine::Routine PopUpNotificationsPanel::displayerLoop() {
  while (!notificationsToDisplay.empty()) {
    showNotificationInEmptySlot();
    co_await engine::Seconds(DisplayerLoopWaitTime);
  }
}

void PopUpNotificationsPanel::showNotificationInEmptySlot() {
  auto* const slot = std::ranges::find_if(notificationViews, [](const auto& view) { return !view; });
  if (slot == notificationViews.end()) return;
  auto& view = *GetNode().AddChild("Notification", BuildPopUpNotificationView).Find<PopUpNotificationView>();
  *slot = view;
  const auto [content, isNeeded] = std::move(notificationsToDisplay.front());
  notificationsToDisplay.pop_front();
  view.NotificationMessageView->Setup(content);
  // What leads nowhere lets the user go on with what is behind it.
  view.MainCanvasGroup->SetBlocksHits(content.Notification.has_value());
  if (content.Notification) {
    view.Listen(view.PopupButton->OnClick,
                [this, news = *content.Notification](engine::Node&) { OnPopupNotificationClicked(news); });
  }
  const auto index = static_cast<float>(slot - notificationViews.begin());
  view.GetRectangle().SetAnchoredPosition({0, PopUpNotificationView::Height});
  view.StartRoutine(view.PresentPopupNotification(
      -SpacingBetweenNotificationViews - (SpacingBetweenNotificationViews + PopUpNotificationView::Height) * index,
      isNeeded));
}

}  // namespace game
