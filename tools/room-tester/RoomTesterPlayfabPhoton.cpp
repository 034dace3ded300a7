#include "tools/room-tester/RoomTesterPlayfabPhoton.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "game/foundation/GlobalConsts_core.h"

namespace game {

void RoomTesterPlayfabPhoton::OnCreated() {
  RoomTester_core::OnCreated();
  service = std::make_unique<OnlineService>(
      engine::ServerAddress(), [this] { return dialTestServer(); }, GlobalConsts_core::NowTimeInMilliseconds);
  GetNode().Find<OnlineGame>()->SetService(*service);
  Listen(service->Account.OnSignedIn, [this](bool success, const std::string& why) {
    if (!success) onRefused(why);
  });
  Listen(service->Account.OnDisconnected, [this] { onDisconnected(); });
  Listen(service->Rooms.OnCreateOrJoinToRoomFailed, [this](const std::string& why) { onRefused(why); });
  Listen(service->Rooms.OnJoined, [this](const std::string&) { onJoined(); });
}

void RoomTesterPlayfabPhoton::signIn(const TesterAccount& account) {
  if (!service->Account.SignIn(account.email, account.password)) service->Rooms.RefreshLists();
}

bool RoomTesterPlayfabPhoton::canJoin(const std::string& room) {
  const auto games = service->Rooms.Lists().Saved;
  return service->Rooms.IsAbleToJoinRoom() && std::ranges::find(games, room, &RoomEntry::RoomName) != games.end();
}

void RoomTesterPlayfabPhoton::join(const std::string& room) {
  service->Rooms.JoinToRoom(room, {});
}

void RoomTesterPlayfabPhoton::leave() {
  if (service->Rooms.IsInRoom()) service->Rooms.LeaveRoom(false);
}

}  // namespace game
