#include "tools/room-tester/RoomsTester_core.h"

#include "game/foundation/GlobalConsts_core.h"

namespace game {

RoomsTester_core::RoomsTester_core()
    : SystemsOfTestServer{{[this] { return dialTestServer(); }, GlobalConsts_core::NowTimeInMilliseconds, {}}},
      SystemsOnStage(Systems) {}

void RoomsTester_core::OnCreated() {
  RoomTester_core::OnCreated();
  Listen(Systems.Authorization.OnSignInFailed, [this](const std::string& why) { onRefused(why); });
  Listen(Systems.RenewSession.OnDisconnected, [this] { onDisconnected(); });
  Listen(Systems.Lobby.OnJoinedError, [this](const std::string& why) { onRefused(why); });
  Listen(Systems.Room.OnJoinedToRoom, [this](const std::string&) { onJoined(); });
}

void RoomsTester_core::OnUpdate() {
  RoomTester_core::OnUpdate();
  Systems.Service();
  SystemsOnStage::Service();
}

void RoomsTester_core::signIn(const TesterAccount& account) {
  if (!Systems.ClientState.IsConnected()) Systems.Authorization.SignIn(account.email, account.password, {});
}

bool RoomsTester_core::canJoin(const std::string& /*room*/) {
  return Systems.ClientState.IsConnectedAndInLobby();
}

void RoomsTester_core::join(const std::string& room) {
  Systems.Lobby.JoinToRoom(room, {}, online::systems::RoomCreationType::CreatedByUser);
}

void RoomsTester_core::leave() {
  Systems.Lobby.LeaveRoom(Systems.Lobby.CurrentRoomID());
}

}  // namespace game
