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

/// The whole server, without sockets, clocks and threads of its own: these come from Surroundings. All calls must come
/// from one thread.
class Server {
public:
  Server(Surroundings& surroundings, Storage& storage, const std::vector<MakePart>& more = {});
  /// Silences all replies that haven't answered yet. Otherwise they would tell the clients that their requests have
  /// failed, although the database may still write the changes.
  ~Server() { callers.FallSilent(); }

  /// To be called when a client has connected. `address` is the client's IP address.
  void Connected(ConnectionId connection, const std::string& address);
  /// To be called with each message of a client. The server keeps `pending` until the message is answered.
  void Receive(ConnectionId connection, std::string message, std::shared_ptr<engine::PendingAnswer> pending = {});
  void Disconnected(ConnectionId connection);
  /// Logs what a client does wrong.
  void Warn(ConnectionId connection, const std::string& what);
  /// Answers requests for some milliseconds, calls the handlers of finished database jobs, and carries out what has to
  /// happen at a certain time, as when a time limit has run out. To be called again and again. Returns whether there
  /// was anything to do: then there may be more.
  bool Serve();
  /// Tells the parts of this server that another server has changed something in the database. `announced` is the text
  /// that the other server has sent by Peers::Announce.
  void Hear(const std::string& announced);
  /// Disconnects all clients and adds this server to the table of running servers again. The clients reconnect by
  /// themselves and load everything anew. To be called when the connection to the database was lost and is open again:
  /// meanwhile, other servers may have announced changes, or may have taken this server for dead.
  void BeginAnew();
  /// Disconnects all clients and drops their requests. The clients reconnect by themselves.
  void SendAllAway();
  /// The id by which other servers know this one.
  int64_t Id() const { return peers.Id(); }
  /// Tells all clients that the server stops, and disconnects them.
  void Stop();

private:
  /// Returns the user and the network to whom the work on the caller's requests is charged. Before the sign-in, the
  /// network also stands in the place of the user.
  Payer payerOf(const Caller& caller);
  /// Handles a message whose turn in `requests` has come.
  void hear(ConnectionId connection, const std::string& message, const std::shared_ptr<const PendingRequest>& pending);
  void forgetOldRows();
  /// Calls a function for each part. If it throws for one part, the others are still called.
  void callParts(const std::function<void(ServerPart& part)>& call) const;
  template <typename T>
  void answer(Caller& caller, int32_t id, const T& request);
  void answerAdded(Caller& caller, std::string_view message);
  /// Removes a connection from `callers` and tells all parts.
  void forget(const Caller& caller);
  /// Signs the user out of a connection, which stays open.
  void signOut(const Caller& caller);
  /// Answers a WebCall request, which consists of a name and a dictionary. The reply takes a packed WebAnswer.
  void call(Caller& caller, const WebCall& request, const Reply<std::string>& reply);
  void call(Caller& caller, const CallProcedure& request, Reply<std::string> reply);

  Storage& storage;
  Peers peers;
  Limits limits;
  Callers callers;
  FairQueue requests;
  FairQueue judging;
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
  /// The date minus the steady clock at the last comparison, in milliseconds. It changes when somebody sets the
  /// machine's clock.
  int64_t lastClock = 0;
};

}  // namespace game::online
