#include "game/online/server/removals/Removals.h"

#include <iterator>

#include "game/online/server/chat/Chat.h"
#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/rooms/Rooms.h"

namespace game::online {

namespace {

constexpr int64_t LookInterval = 1'000;

constexpr const char* Ask = "INSERT INTO removals (subject) VALUES ($1) ON CONFLICT DO NOTHING";
constexpr const char* FindAll = "SELECT subject FROM removals";
constexpr const char* IsDone = "DELETE FROM removals WHERE subject = $1";
/// He doesn't come back meanwhile: nothing fits an empty password.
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

Statement FindRemovals() {
  return {FindAll, {}};
}

Removals::Removals(Office office, Rooms& rooms, Chat& chat, SignOutUser signOut)
    : office(office), rooms(rooms), chat(chat), signOut(std::move(signOut)) {}

bool Removals::Serve() {
  const auto now = office.Surroundings.Now();
  if (now < nextLook) return false;
  nextLook = now + LookInterval;
  office.Storage.Read(FindRemovals(), [this](const Rows& wanted) {
    for (const auto& row : wanted) {
      const auto& subject = std::get<std::string>(row[0]);
      if (const auto userId = NameIn(subject, "account")) removeAccount(subject, *userId);
      if (const auto room = NameIn(subject, "room")) rooms.Remove(*room, {IsDone, {subject}});
    }
  });
  return false;
}

void Removals::removeAccount(const std::string& subject, const std::string& userId) {
  std::vector<Statement> lock;
  for (const char* sql : LockOut) lock.push_back({sql, {userId}});
  std::ranges::move(office.Peers.Announce(subject), std::back_inserter(lock));
  office.Storage.Write(std::move(lock), [=, this](WriteResult) { signOut(userId); });
  chat.Forget(userId);
  office.Storage.Read(SeatsStatement(userId), [=, this](const Rows& seats) {
    for (const auto& room : Summaries(seats)) rooms.FreeSeat(room.Name, userId, true);
    // The next look finds none any more.
    if (!seats.empty()) return;
    std::vector<Statement> write = {{DeleteAccount, {userId}}, {IsDone, {subject}}};
    std::ranges::move(office.Peers.Announce(subject), std::back_inserter(write));
    // He may have come back until now.
    office.Storage.Write(std::move(write), [=, this](WriteResult) { signOut(userId); });
  });
}

void Removals::Hear(const News& news) {
  if (const auto userId = NameIn(news.Subject, "account")) signOut(*userId);
}

}  // namespace game::online
