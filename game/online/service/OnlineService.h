#pragma once

#include "game/online/service/MultiplayerHelper.h"
#include "game/online/service/accounts/CredentialsHelper_core.h"
#include "game/online/service/talk/Talk.h"

namespace game {

/// All of online play at one server, behind one connection. Online windows ask its Account, People, Rooms and Talk.
class OnlineService {
public:
  /// The clock counts milliseconds since 1970, UTC.
  OnlineService(const engine::ServerAddress& server, online::Connection::Dial dial, std::function<int64_t()> clock);

  /// Hands over all that has arrived. To be called in each frame.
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
  void takeLocalUser();

  engine::Subscription subscriptions[6];
};

}  // namespace game
