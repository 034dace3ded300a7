#include "game/online/server/removals/Removals.h"

#include <algorithm>
#include <iterator>

#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/chat/Chat.h"
#include "game/online/server/notifications/NotificationTable.h"
#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/rooms/Rooms.h"

namespace game::online {

namespace {

constexpr int64_t LookInterval = 1'000;

constexpr const char* Ask = "INSERT INTO removals (subject) VALUES ($1) ON CONFLICT DO NOTHING";
constexpr const char* FindAll = "SELECT subject FROM removals";
constexpr const char* FindOne = "SELECT subject FROM removals WHERE subject = $1";
constexpr const char* IsDone = "DELETE FROM removals WHERE subject = $1";
/// Statements that keep the user from signing in again. No password fits an empty hash.
constexpr const char* LockOut[] = {"UPDATE accounts SET password = '' WHERE id = $1",
                                   "DELETE FROM recoveries WHERE account = $1",
                                   "DELETE FROM sessions WHERE account = $1"};
constexpr const char* DeleteAccount = "DELETE FROM accounts WHERE id = $1";

}  // namespace

Statement RemoveAccount(const std::string& userId) {
  return {Ask, {"account/" + userId}};
}

Statement RemoveRoom(const std::string& name) {
  return {Ask, {"room/" + name}};
}

Statement DisconnectEndedSessions(const std::string& userId) {
  return {Ask, {"intruders/" + userId}};
}

Statement FindRemoval(const Statement& removal) {
  return {FindOne, removal.Values};
}

Removals::Removals(Office office, Accounts& accounts, Rooms& rooms, Chat& chat)
    : office(office), accounts(accounts), rooms(rooms), chat(chat) {}

bool Removals::Serve() {
  const auto now = office.Surroundings.SteadyNow();
  if (now < nextLook) return false;
  nextLook = now + LookInterval;
  // The next search finds the removal again if writing fails.
  office.Storage.Read({FindAll, {}}, [this](const Rows& wanted) {
    for (const auto& row : wanted) {
      const auto& subject = std::get<std::string>(row[0]);
      if (const auto userId = NameIn(subject, "account")) continueRemoval(subject, *userId);
      if (const auto userId = NameIn(subject, "intruders")) finish(subject, *userId, {});
      if (const auto room = NameIn(subject, "room")) rooms.Remove(*room, {IsDone, {subject}});
    }
  });
  return false;
}

void Removals::continueRemoval(const std::string& subject, const std::string& userId) {
  std::vector<Statement> lock;
  for (const char* sql : LockOut) lock.push_back({sql, {userId}});
  std::ranges::move(office.Peers.Announce("account/" + userId), std::back_inserter(lock));
  office.Storage.Write(std::move(lock), [=, this](WriteResult result) {
    if (result != WriteResult::Written) return;
    accounts.DismissEnded(userId);
    chat.FindLinesOf(userId, [=, this](std::vector<Statement> write) {
      office.Storage.Read(RoomNamesStatement(userId), [=, this](const Rows& seats) mutable {
        for (const auto& seat : seats) rooms.FreeSeat(std::get<std::string>(seat[0]), userId, true);
        // The rooms free the seats a little later. The next call of this function then finds none, and goes on.
        if (!seats.empty()) return;
        std::ranges::move(ForgetInvitationsBy(userId), std::back_inserter(write));
        write.push_back({DeleteAccount, {userId}, false, FurtherRows::All});
        finish(subject, userId, std::move(write));
      });
    });
  });
}

void Removals::finish(const std::string& subject, const std::string& userId, std::vector<Statement> write) {
  write.push_back({IsDone, {subject}});
  std::ranges::move(office.Peers.Announce("account/" + userId), std::back_inserter(write));
  office.Storage.Write(std::move(write), [=, this](WriteResult) { accounts.DismissEnded(userId); });
}

}  // namespace game::online
