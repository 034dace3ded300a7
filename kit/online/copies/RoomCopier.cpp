#include "kit/online/copies/RoomCopier.h"

#include "game/online/protocol/Packing.h"
#include "game/online/records/Json.h"
#include "game/online/records/ServerConsts.h"

namespace game {

using online::systems::ServerConsts;
using online::systems::Task;

namespace {

void replaceAll(std::string& text, const std::string& from, const std::string& to) {
  for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) {
    text.replace(at, from.size(), to);
  }
}

}  // namespace

Task<RoomTesterRoomsData_core> RoomCopier::FindRooms() {
  co_await main.SignIn();
  const std::string collection(ServerConsts::GlobalUserLastOnlineCollectionStorageName);
  const std::string everybody(ServerConsts::GlobalDataUserID);
  const auto stored = co_await main.Client.ListUsersStorageObjects(collection, everybody, 10);
  const auto users = online::systems::FromJson<online::systems::LastOnlineList>(stored.empty() ? "" : stored[0].Value);
  RoomTesterRoomsData_core found;
  if (!users) co_return found;
  const std::string procedure(calls.GamesOfUser);
  for (const auto& user : users->lastOnlineList) {
    const auto answer = co_await main.Client.Rpc(procedure, user.userId);
    for (const auto& game : online::Unpack<std::vector<online::PlayedGame>>(answer)) {
      found.LastActiveRooms.push_back({.UserID = user.userId, .RoomID = game.Room, .LastMadeMoveTime = game.LastMove});
    }
  }
  co_return found;
}

Task<std::string> RoomCopier::Copy(std::string userId, std::string roomId) {
  co_await main.SignIn();
  const std::string read(calls.Read);
  auto room = co_await main.Client.Rpc(read, roomId);
  const auto tester = co_await test.SignIn();
  // All ids have one length, so that the packed room stays one.
  if (userId.size() != tester.UserId.size()) throw online::systems::ServerError("No such player");
  replaceAll(room, userId, tester.UserId);
  const std::string create(calls.Create);
  co_return co_await test.Client.Rpc(create, room);
}

Task<> RoomCopier::Delete(std::string copy) {
  co_await test.SignIn();
  const std::string procedure(calls.Delete);
  co_await test.Client.Rpc(procedure, copy);
}

}  // namespace game
