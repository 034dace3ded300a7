#pragma once

#include "game/online/client/Connection.h"
#include "kit/online/systems/GameServerSocket.h"

namespace game::online::systems {

/// Client and socket of this layer, over the one connection that a program has.
class GameServerConnection : public GameServerClient, public GameServerSocket {
public:
  explicit GameServerConnection(Connection& connection);

  /// To be called often: handles all that has arrived.
  void Serve();

  // Accounts.
  Task<Session> AuthenticateEmail(std::string email, std::string password, std::string username, bool create,
                                  std::string displayName = {}) override;
  Task<Session> AuthenticateFacebook(std::string token, bool create, bool importFriends) override;
  Task<ApiAccount> GetAccount() override;
  Task<> UpdateAccount(std::optional<std::string> username, std::optional<std::string> displayName) override;
  Task<> SessionLogout() override;

  Task<> Connect(Session session) override;
  Task<> Close() override;
  bool IsConnected() const override { return isOpen; }

  Task<std::string> Rpc(std::string id, std::string payload) override;
  Task<std::vector<StorageObject>> ListUsersStorageObjects(std::string collection, std::string userId,
                                                           int32_t limit) override;
  Task<std::vector<StorageObject>> ReadStorageObjects(std::vector<StorageObjectId> ids) override;

  // Rooms.
  Task<> JoinMatch(std::string matchId, std::string password) override;
  Task<> LeaveMatch(std::string matchId) override;
  Task<> SendMatchState(std::string matchId, RoomOpCode opCode, std::string state) override;
  const systems::Match* CurrentMatch() const override { return match ? &*match : nullptr; }

  // People and talk: PeopleCalls.cpp.
  Task<std::vector<ApiUser>> GetUsers(std::vector<std::string> ids) override;
  Task<std::vector<ApiFriend>> ListFriends(std::optional<FriendState> state, int32_t limit) override;
  Task<> AddFriends(std::vector<std::string> ids) override;
  Task<> DeleteFriends(std::vector<std::string> ids) override;
  Task<> BlockFriends(std::vector<std::string> ids) override;
  Task<std::vector<StatusPresence>> FollowUsers(std::vector<std::string> ids) override;
  Task<> UnfollowUsers(std::vector<std::string> ids) override;
  Task<> UpdateStatus(std::string status) override;
  Task<std::string> JoinChat(std::string roomName) override;
  Task<> WriteChatMessage(std::string channelId, std::string content) override;
  Task<ChannelMessageList> ListChannelMessages(std::string channelId, int32_t limit) override;

  // Leaderboards and the matchmaker: RankingCalls.cpp.
  Task<ApiLeaderboardRecordList> ListLeaderboardRecords(std::string leaderboardId, std::vector<std::string> ownerIds,
                                                        int32_t limit, std::string cursor) override;
  Task<ApiLeaderboardRecordList> ListLeaderboardRecordsAroundOwner(std::string leaderboardId, std::string ownerId,
                                                                   int32_t limit) override;
  Task<std::string> AddMatchmaker(MatchmakerTicket ticket) override;
  Task<> RemoveMatchmaker(std::string ticketId) override;

private:
  struct Credentials {
    std::string Email, Password, Username;
    friend bool operator==(const Credentials&, const Credentials&) = default;
  };

  /// The request is a variable of its own wherever the answer is awaited: see Task.
  template <typename T>
  Task<typename T::Answer> ask(const T& request) {
    const auto completion = std::make_shared<Completion<typename T::Answer>>();
    connection.Ask(request, [completion](const Error& error, const typename T::Answer& answer) {
      if (error) {
        completion->Fail(std::make_exception_ptr(RequestError(error)));
      } else {
        completion->Answer(answer);
      }
    });
    return Task<typename T::Answer>(*completion);
  }

  /// With the code by which the server tells errors apart.
  struct RequestError : ServerError {
    explicit RequestError(const Error& error) : ServerError(error.Reason()), Code(error.Code) {}
    int32_t Code;
  };

  Task<SignedIn> signIn(Credentials who);
  Task<SignedIn> signUp(Credentials who, std::string displayName);
  /// The connection tries to come back by itself. Whoever signs in meanwhile waits for it.
  Task<> waitForReturn();
  void receive(const ServerMessage& message);
  void receiveAdded(std::string_view message);
  void tell(const std::vector<MatchChange>& messages);
  void forgetSession();

  /// Chat and presence begin anew with each sign-in, and tell what was missed.
  Task<> resume();
  Task<> enterChat();
  /// Everybody who is followed, with what has changed.
  Task<> askStatus();
  /// Who has come or gone.
  void tell(const std::vector<FriendStatus>& statuses);
  void hear(const Dictionary& message);

  Connection& connection;
  std::optional<Credentials> credentials;
  Session session;
  std::string sessionToken;
  /// On the line that is open now: it also opens for whoever only tries to.
  bool isSignedIn = false;
  bool isOpen = false;

  std::optional<systems::Match> match;
  /// The last step whose messages were told, or are being told.
  int64_t handled = 0;

  /// Whether each of them is there.
  std::map<std::string, bool> followed;
  bool isInChat = false;
  /// When what was heard last in the chat was said.
  int64_t lastHeard = 0;

  bool isReturning = false;
  std::vector<std::shared_ptr<Completion<>>> waitingForReturn;
  /// Lost since the last Serve.
  bool isInterrupted = false;
  bool isReplaced = false;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game::online::systems
