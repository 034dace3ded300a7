#pragma once

#include "game/foundation/Enums.h"
#include "game/online/protocol/Value.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

struct Notification {
  std::string UserId;
  std::string Room;
  PushNotificationType Kind = PushNotificationType::NoType;
  /// The time of the notification, in milliseconds since 1970.
  int64_t Time = 0;
  bool Seen = false;
  /// Further values for the client: the room's name, and for invitations the sender's name.
  Dictionary Content;
};

/// Adds a notification. It replaces the user's older notification of the same kind about the same room.
Statement AddNotification(const Notification& notification);
/// Finds the user's newest notifications, as many as clients read. NotificationsOf reads the result.
Statement FindNotificationsOf(const std::string& userId);
std::vector<Notification> NotificationsOf(const Rows& rows);

/// Adds an invitation to a room. Write the statement together with that of AddNotification. Both are refused if one of
/// the two users has blocked the other, if too many invitations are open, or if `onlyFriends` is true and the sender is
/// no friend of the guest.
Statement InviteTo(const std::string& room, const std::string& guest, const std::string& sender, bool onlyFriends);
/// Finds the user's invitations to rooms that can still be joined. The columns are the room's summary, the sender's id
/// and the sender's name.
Statement FindInvitationsOf(const std::string& userId);
std::vector<Statement> RejectInvitation(const std::string& userId, const std::string& room);
/// Deletes the notifications of invitations to a room.
Statement ForgetInvitationsTo(const std::string& room);
/// Delete the invitations that a user has sent to all guests or to one, and the notifications of these invitations.
std::vector<Statement> ForgetInvitationsBy(const std::string& sender);
std::vector<Statement> ForgetInvitationsBy(const std::string& sender, const std::string& guest);

}  // namespace game::online
