#pragma once

#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/accounts/Profiles.h"
#include "game/online/server/chat/Chat.h"
#include "game/online/server/developers/Developers.h"
#include "game/online/server/friends/Friends.h"
#include "game/online/server/matches/Matches.h"
#include "game/online/server/matchmaking/Matchmaker.h"
#include "game/online/server/notifications/Notifications.h"
#include "game/online/server/ranking/Ranking.h"
#include "game/online/server/rooms/Rooms.h"

namespace game::online {

/// The whole server but its sockets. One thread calls it.
class Server {
public:
  Server(Surroundings& surroundings, Storage& storage);

  /// The address is that of his machine or of its network.
  void Connected(ConnectionId connection, const std::string& address);
  void Receive(ConnectionId connection, std::string_view message);
  void Disconnected(ConnectionId connection);
  /// Goes on with what the storage has done and what time has brought. Whether there was anything.
  bool Serve();
  /// Another server has told of something.
  void Hear(const std::string& announced);
  /// Some of what others told may have been missed.
  void CatchUp();
  /// By which the others know this server.
  int64_t Id() const { return peers.Id(); }
  /// Tells everybody that the server ends.
  void Stop();

private:
  template <typename T>
  void answer(Caller& caller, int32_t id, const T& request);
  /// Nothing is left of what he was.
  void forget(const Caller& caller);
  void call(Caller& caller, const WebCall& request, Reply<WebAnswer> reply);
  void call(Caller& caller, const CallProcedure& request, Reply<std::string> reply);
  void call(Caller& caller, const ListObjects& request, Reply<std::vector<StoredObject>> reply);

  Storage& storage;
  Peers peers;
  Callers callers;
  Pauses pauses;
  PasswordDesk passwords;
  WebCalls webCalls;
  Procedures procedures;
  Collections collections;
  Office office;
  Accounts accounts;
  Profiles profiles;
  Rooms rooms;
  Friends friends;
  Notifications notifications;
  Chat chat;
  systems::Matches matches;
  Ranking ranking;
  Matchmaker matchmaker;
  Developers developers;
  int64_t nextTidying = 0;
};

}  // namespace game::online
