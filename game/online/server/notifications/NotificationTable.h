#pragma once

#include "game/foundation/Enums.h"
#include "game/online/protocol/Value.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

struct Notification {
  std::string UserId;
  std::string Room;
  PushNotificationType Kind = PushNotificationType::NoType;
  /// Milliseconds since 1970.
  int64_t Time = 0;
  bool Seen = false;
  /// Further values for the client: the room's name, and for invitations the sender's name.
  Dictionary Content;
};

/// Adds a notification. It replaces the user's older one of the same room and kind.
Statement AddNotification(const Notification& notification);
/// Finds the user's newest notifications, for NotificationsOf.
Statement FindNotificationsOf(const std::string& userId);
std::vector<Notification> NotificationsOf(const Rows& rows);

/// Written with its notification. Refused where the guest has blocked the sender, where too many invitations wait, and
/// where only friends may invite and the sender is none.
Statement InviteTo(const std::string& room, const std::string& guest, const std::string& sender, bool onlyFriends);
/// Of rooms that can still be joined: summary, id of the sender, and his name.
Statement FindInvitationsOf(const std::string& userId);
std::vector<Statement> RejectInvitation(const std::string& userId, const std::string& room);
/// Deletes the notifications of invitations to a room.
Statement ForgetInvitationsTo(const std::string& room);
/// Delete the invitations that a user has sent, with their notifications: to all guests, or to one.
std::vector<Statement> ForgetInvitationsBy(const std::string& sender);
std::vector<Statement> ForgetInvitationsBy(const std::string& sender, const std::string& guest);

}  // namespace game::online
