#include "game/online/server/notifications/NotificationTable.h"

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/storage/PackedCells.h"

namespace game::online {

namespace {

constexpr const char* Add =
    "INSERT INTO notifications (account, room, kind, time, seen, content) SELECT id, $2, $3, $4, 0, $5 "
    "FROM accounts WHERE id = $1 ON CONFLICT (account, room, kind) DO UPDATE SET "
    "time = excluded.time, seen = 0, content = excluded.content";

static_assert(static_cast<int>(PushNotificationType::InviteToRoom) == 7, "The statements below hold this number.");

/// The condition that the guest hasn't joined the room yet.
#define WAITS \
  "NOT EXISTS (SELECT 1 FROM seats WHERE seats.account = invitations.account AND seats.room = invitations.room) "
#define IS_FRIEND(sender) "EXISTS (SELECT 1 FROM friends WHERE friends.account = $1 AND friend = " sender ") "

/// Puts the invitations of friends first and keeps 50 invitations, so that strangers can't push those of friends out of
/// the list.
#define FRIENDS_FIRST " ORDER BY CASE WHEN " IS_FRIEND("sender") "THEN 0 ELSE 1 END, time DESC LIMIT 50"

/// Finds up to 200 notifications about games and 50 invitations, which is as many as clients read. The limits are
/// separate, so that neither kind displaces the other.
constexpr const char* FindNewest =
    "SELECT * FROM (SELECT account, room, kind, time, seen, content, NULL FROM notifications "
    "WHERE account = $1 AND kind <> 7 ORDER BY time DESC LIMIT 200) AS games "
    "UNION ALL SELECT * FROM (SELECT news.account, news.room, kind, time, seen, content, "
    "coalesce(display_name, username) FROM notifications AS news LEFT JOIN invitations "
    "ON invitations.account = news.account AND invitations.room = news.room LEFT JOIN accounts ON id = sender "
    "WHERE news.account = $1 AND kind = 7" FRIENDS_FIRST ") AS invitations";

/// Adds an invitation. Invitations of friends are always accepted. Of other users, a guest has at most three open
/// invitations, and a repeated one is refused. Invitations to rooms that can't be joined aren't counted, because the
/// guest doesn't see them.
constexpr const char* Invite =
    "INSERT INTO invitations (account, room, sender) SELECT id, $2, $3 FROM accounts WHERE id = $1 "
    "AND EXISTS (SELECT 1 FROM rooms WHERE name = $2) "
    "AND NOT EXISTS (SELECT 1 FROM blocks WHERE account = $1 AND blocked = $3 OR account = $3 AND blocked = $1) "
    "AND (" IS_FRIEND("$3") "OR $4 = 0 AND (SELECT count(*) FROM invitations WHERE account = $1 AND " WAITS
    "AND NOT " IS_FRIEND("sender") "AND EXISTS (SELECT 1 FROM rooms WHERE name = invitations.room AND joinable > 0)) "
    "< 3) "
    "AND (SELECT count(*) FROM invitations WHERE sender = $3 AND " WAITS ") < 100 "
    "ON CONFLICT (account, room) DO UPDATE SET sender = excluded.sender WHERE " IS_FRIEND("$3");
constexpr const char* FindInvitations =
    "SELECT summary, sender, coalesce(display_name, username, '') FROM invitations "
    "JOIN accounts ON id = sender JOIN rooms ON name = invitations.room AND joinable > 0 "
    "LEFT JOIN notifications AS news "
    "ON news.account = invitations.account AND news.room = invitations.room AND kind = 7 "
    "WHERE invitations.account = $1 AND " WAITS FRIENDS_FIRST;

#define FORGET_NEWS "DELETE FROM notifications WHERE kind = 7 AND "
#define FORGET "DELETE FROM invitations WHERE "
constexpr const char* ForgetTo = FORGET_NEWS "room = $1";
constexpr const char* Reject[] = {FORGET_NEWS "account = $1 AND room = $2", FORGET "account = $1 AND room = $2"};
constexpr const char* ForgetBy[] = {
    FORGET_NEWS "(account, room) IN (SELECT account, room FROM invitations WHERE sender = $1)", FORGET "sender = $1"};
constexpr const char* ForgetBetween[] = {
    FORGET_NEWS "account = $2 AND room IN (SELECT room FROM invitations WHERE account = $2 AND sender = $1)",
    FORGET "account = $2 AND sender = $1"};

std::vector<Statement> both(const char* const (&sql)[2], const std::vector<Cell>& values, FurtherRows further) {
  return {{sql[0], values, false, further}, {sql[1], values, false, further}};
}

}  // namespace

Statement AddNotification(const Notification& notification) {
  const auto kind = static_cast<int64_t>(notification.Kind);
  return {Add, {notification.UserId, notification.Room, kind, notification.Time, Packed(notification.Content)}};
}

Statement FindNotificationsOf(const std::string& userId) {
  return {FindNewest, {userId}};
}

Statement InviteTo(const std::string& room, const std::string& guest, const std::string& sender, bool onlyFriends) {
  return {Invite, {guest, room, sender, int64_t{onlyFriends}}, true};
}

Statement FindInvitationsOf(const std::string& userId) {
  return {FindInvitations, {userId}};
}

std::vector<Statement> RejectInvitation(const std::string& userId, const std::string& room) {
  return both(Reject, {userId, room}, FurtherRows::None);
}

Statement ForgetInvitationsTo(const std::string& room) {
  return {ForgetTo, {room}, false, FurtherRows::Invitations};
}

std::vector<Statement> ForgetInvitationsBy(const std::string& sender) {
  return both(ForgetBy, {sender}, FurtherRows::All);
}

std::vector<Statement> ForgetInvitationsBy(const std::string& sender, const std::string& guest) {
  return both(ForgetBetween, {sender, guest}, FurtherRows::Invitations);
}

std::vector<Notification> NotificationsOf(const Rows& rows) {
  std::vector<Notification> notifications;
  for (const auto& row : rows) {
    notifications.push_back({.UserId = std::get<std::string>(row[0]),
                             .Room = std::get<std::string>(row[1]),
                             .Kind = static_cast<PushNotificationType>(std::get<int64_t>(row[2])),
                             .Time = std::get<int64_t>(row[3]),
                             .Seen = std::get<int64_t>(row[4]) != 0,
                             .Content = Unpacked<Dictionary>(row[5])});
    if (const auto* sender = std::get_if<std::string>(&row[6])) {
      notifications.back().Content[std::string(MultiplayerConsts_core::InvitationSenderNicknameKey)] = *sender;
    }
  }
  return notifications;
}

}  // namespace game::online
