#pragma once

#include "game/online/server/ServerPart.h"
#include "game/online/server/accounts/Accounts.h"
#include "game/online/server/accounts/Profiles.h"
#include "game/online/server/chat/Chat.h"
#include "game/online/server/friends/Friends.h"
#include "game/online/server/notifications/Notifications.h"
#include "game/online/server/removals/Removals.h"
#include "game/online/server/rooms/Lobby.h"
#include "game/online/server/rooms/Rooms.h"

namespace game::online {

/// The whole server but its sockets. One thread calls it.
class Server {
public:
  Server(Surroundings& surroundings, Storage& storage, const std::vector<MakePart>& more = {});
  /// What is under way may still be written: nobody hears that it was refused.
  ~Server() { callers.FallSilent(); }

  /// The address is that of his machine or of its network.
  void Connected(ConnectionId connection, const std::string& address);
  /// Holds `asked` until the answer is under way.
  void Receive(ConnectionId connection, std::string message, std::shared_ptr<void> asked = {});
  void Disconnected(ConnectionId connection);
  /// What a connection does is worth a line of the log.
  void Warn(ConnectionId connection, const std::string& what);
  /// Answers for a moment, and goes on with what the storage has done and what time has brought. Whether there was
  /// anything; then there may be more.
  bool Serve();
  /// Another server has told of something.
  void Hear(const std::string& announced);
  /// After the line to the database was lost: other servers may have told of something meanwhile, or have given up all
  /// who are here. Clients come back by themselves, and get everything as it is now.
  void BeginAnew();
  /// Everybody has to come back: what he has asked for before is void.
  void SendAllAway();
  /// By which the others know this server.
  int64_t Id() const { return peers.Id(); }
  /// Tells everybody that the server ends.
  void Stop();

private:
  /// A person has one line, however many connections he opens, and strangers have that of their network.
  Payer payerOf(const Caller& caller);
  /// When his turn has come, and nothing of him is being looked at.
  void hear(ConnectionId connection, const std::string& message, const std::shared_ptr<void>& asked);
  void forgetOldRows();
  /// One that fails leaves the others their turn.
  void callParts(const std::function<void(ServerPart& part)>& call) const;
  template <typename T>
  void answer(Caller& caller, int32_t id, const T& request);
  void answerAdded(Caller& caller, std::string_view message);
  /// Nothing is left of what he was.
  void forget(const Caller& caller);
  /// He is a stranger again.
  void signOut(const Caller& caller);
  /// The reply takes a packed WebAnswer.
  void call(Caller& caller, const WebCall& request, const Reply<std::string>& reply);
  void call(Caller& caller, const CallProcedure& request, Reply<std::string> reply);

  Storage& storage;
  Peers peers;
  Limits limits;
  Callers callers;
  FairLines requests;
  FairLines judging;
  PasswordDesk passwords;
  WebCalls webCalls;
  SharedCalls sharedCalls;
  Procedures procedures;
  AddedRequests addedRequests;
  Office office;
  Accounts accounts;
  Profiles profiles;
  Rooms rooms;
  Lobby lobby;
  Friends friends;
  Notifications notifications;
  Chat chat;
  Removals removals;
  std::vector<std::unique_ptr<ServerPart>> added;
  std::vector<ServerPart*> parts;
  int64_t nextTidying = 0;
  /// How far the dates are ahead of the steady clock.
  int64_t lastClock = 0;
};

}  // namespace game::online
