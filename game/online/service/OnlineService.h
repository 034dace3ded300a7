#pragma once

#include "game/online/service/MultiplayerHelper.h"
#include "game/online/service/accounts/CredentialsHelper_core.h"
#include "game/online/service/talk/Talk.h"

namespace game {

/// Everything that online play needs, for one server and over one connection. Online windows use Account, People, Rooms
/// and Talk.
class OnlineService {
public:
  /// `dial` opens a line to the server. `clock` returns milliseconds since 1970, UTC.
  OnlineService(const engine::ServerAddress& server, online::Connection::Dial dial, std::function<int64_t()> clock);

  /// Handles all messages that have arrived. To be called in each frame.
  void Service();

private:
  online::Connection connection;
  online::RoomClient client;
  PlayFabIntegration_core backend;

public:
  MultiplayerHelper Rooms;
  CredentialsHelper_core Account;
  MultiplayerFriendsHelper_core People;

private:
  GlobalChat globalChat;
  RoomChatHelper_core roomChat;
  MultiplayerNotificationsHelper_core notifications;

public:
  game::Talk Talk;

private:
  void updateLocalUser();

  engine::Subscription subscriptions[6];
};

}  // namespace game
