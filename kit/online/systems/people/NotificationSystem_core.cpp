#include "kit/online/systems/people/NotificationSystem_core.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

namespace {

constexpr double notificationsLoopRefreshInSeconds = 20;

bool isUnseen(const OnlineNotification_core& notification) {
  return notification.inGameState == InGameNotificationState::Unseen;
}

}  // namespace

void NotificationSystem_core::InitSystems(const ISessionProvider_core& session) {
  sessionProvider = &session;
  routines.Start(notificationSystemLoop());
}

engine::Routine NotificationSystem_core::notificationSystemLoop() {
  for (;;) {
    tryRefreshNotifications();
    co_await engine::Seconds(notificationsLoopRefreshInSeconds);
  }
}

void NotificationSystem_core::tryRefreshNotifications() {
  if (notificationsLoopStatus == OnlineSystemLoopStatus::Idle) getAndBroadcastNotifications();
}

bool NotificationSystem_core::areOwn() const {
  const auto* session = sessionProvider->Session();
  return session && session->UserId == owner;
}

Task<> NotificationSystem_core::getAndBroadcastNotifications() {
  if (!isConnected() || !sessionProvider->Session()) co_return;
  if (!areOwn()) {
    cachedNotificationsDict.clear();
    afterInitialNotifiacationsBroadcast = false;
    owner = sessionProvider->Session()->UserId;
  }
  notificationsLoopStatus = OnlineSystemLoopStatus::ProceedingNewBroadcast;
  std::optional<std::map<std::string, OnlineNotification_core>> received;
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::GetNotifications), "");
    received = FromJson<std::map<std::string, OnlineNotification_core>>(answer);
    if (!received) DebugLogger_core::Log("No notifications: " + answer);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what());
  }
  notificationsLoopStatus = OnlineSystemLoopStatus::Idle;
  if (!received || !areOwn()) co_return;

  // The server marks notifications about a room as seen when the user enters it. Those that are missing in the answer
  // were replaced by newer ones, and count as seen, too.
  bool isAnySeen = false;
  for (auto& [id, known] : cachedNotificationsDict) {
    const auto now = received->find(id);
    if (!isUnseen(known) || (now != received->end() && isUnseen(now->second))) continue;
    known.inGameState = InGameNotificationState::Seen;
    isAnySeen = true;
  }
  Notifications added;
  for (auto& [id, notification] : *received) {
    if (!id.empty()) notification.notificationId = id;
    if (cachedNotificationsDict.emplace(id, notification).second) added.push_back(notification);
  }
  const bool isFirst = !std::exchange(afterInitialNotifiacationsBroadcast, true);
  if (isAnySeen || (isFirst && !cachedNotificationsDict.empty())) OnNotificationsReceived(GetAllPlayerNotifications());
  if (!isFirst && !added.empty()) OnNewNotificationsArrived(added);
}

Task<> NotificationSystem_core::GetNewNotisTest() {
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::GetNotifications), "");
    DebugLogger_core::Log(answer);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what());
  }
}

INotificationsSystem_core::Notifications NotificationSystem_core::GetAllPlayerNotifications() const {
  Notifications all;
  if (!areOwn()) return all;
  for (const auto& [id, notification] : cachedNotificationsDict) all.push_back(notification);
  return all;
}

bool NotificationSystem_core::HasAnyUnseenNotifications() const {
  return std::ranges::any_of(GetAllPlayerNotifications(), isUnseen);
}

Task<> NotificationSystem_core::RequestMarkAllNotificationsAsSeen() {
  if (!isConnected() || !areOwn()) co_return;
  std::vector<std::string> ids;
  for (const auto& [id, notification] : cachedNotificationsDict) {
    if (isUnseen(notification)) ids.push_back(notification.notificationId);
  }
  if (ids.empty()) co_return;
  const NotificationsToMarkRPCData request{ToJson(ids)};
  const auto payload = ToJson(request);
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::MarkNotificationsAsSeen), payload);
    const auto response = FromJson<BasicRPCResponse_core>(answer);
    if (!response || !response->Success) co_return;
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("Notifications cannot be marked as seen: {}", error.what()));
    co_return;
  }
  for (auto& [id, notification] : cachedNotificationsDict) {
    const bool wasSent = std::ranges::find(ids, notification.notificationId) != ids.end();
    if (wasSent) notification.inGameState = InGameNotificationState::Seen;
  }
}

}  // namespace game::online::systems
