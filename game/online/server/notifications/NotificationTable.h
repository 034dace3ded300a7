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
  /// What its reader gets beside these: the room's name, and who invites him.
  Dictionary Content;
};

/// Replaces an older one of the same room and kind.
Statement AddNotification(const Notification& notification);
/// The newest.
Statement FindNotificationsOf(const std::string& userId);
std::vector<Notification> NotificationsOf(const Rows& rows);

/// Written with its notification. Refused where the guest has blocked the sender, where too many invitations wait, and
/// where only friends may invite and the sender is none.
Statement InviteTo(const std::string& room, const std::string& guest, const std::string& sender, bool onlyFriends);
/// Of rooms that can still be joined: summary, id of the sender, and his name.
Statement FindInvitationsOf(const std::string& userId);
std::vector<Statement> RejectInvitation(const std::string& userId, const std::string& room);
/// The room goes, and its invitations with it.
Statement ForgetInvitationsTo(const std::string& room);
/// To everybody, or to this guest.
std::vector<Statement> ForgetInvitationsBy(const std::string& sender);
std::vector<Statement> ForgetInvitationsBy(const std::string& sender, const std::string& guest);

}  // namespace game::online
