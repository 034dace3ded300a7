#pragma once

#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/foundation/Enums.h"

namespace game {

enum class Chat : int32_t { Room, Global };

/// What somebody said. It is fit to be shown.
struct ChatLine {
  std::string Message = {};
  std::string SenderName = {};
  std::string SenderId = {};
  PlayerColor SenderColor = PlayerColor::Invalid;
  /// Milliseconds since 1970, UTC.
  int64_t Time = 0;
  bool IsSenderLocal = false;
  bool IsSenderOnline = false;

  friend bool operator==(const ChatLine&, const ChatLine&) = default;
};

/// News of the user's games, and of the game itself.
struct NotificationEntry {
  PushNotificationType Type = PushNotificationType::NoType;
  /// In the user's language.
  std::string Title = {};
  std::string Message = {};
  std::string RoomId = {};
  std::string RoomDisplayName = {};
  std::string SenderDisplayName = {};
  /// An offer's page; empty without one.
  std::string Link = {};
  /// Milliseconds since 1970, UTC.
  int64_t OriginTime = 0;
  bool Read = false;
  /// One can still go there.
  bool RoomExists = true;

  friend bool operator==(const NotificationEntry&, const NotificationEntry&) = default;
};

class ITalk {
public:
  virtual ~ITalk() = default;

  /// It comes back to its author like to everybody else, or as OnNotSaid.
  virtual bool Say(Chat where, const std::string& message) = 0;
  /// The oldest first.
  virtual std::vector<ChatLine> Lines(Chat where) const = 0;
  /// Ends in OnLinesChanged.
  virtual bool RefreshLines(Chat where) = 0;
  virtual bool HasUnreadLines(Chat where) const = 0;
  virtual void MarkLinesAsRead(Chat where) = 0;

  /// The oldest first.
  virtual std::vector<NotificationEntry> Notifications() const = 0;
  virtual bool HasUnreadNotifications() const = 0;
  virtual void MarkNotificationsAsRead() = 0;
  virtual void MarkCurrentRoomNotificationsAsRead() = 0;
  virtual void MarkRoomNotificationsAsRead(const std::string& room) = 0;

  /// The new ones, the oldest first.
  engine::Event<void(Chat where, const std::vector<ChatLine>& lines)> OnLines;
  /// The server hasn't taken it: nobody may say too much at once.
  engine::Event<void(Chat where, const std::string& message)> OnNotSaid;
  /// Lines has to be read again.
  engine::Event<void(Chat where)> OnLinesChanged;
  engine::Event<void(const NotificationEntry& notification)> OnNotification;
  /// Notifications has to be read again.
  engine::Event<void()> OnNotificationsChanged;
};

}  // namespace game
