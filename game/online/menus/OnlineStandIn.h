#pragma once

#include <functional>
#include <map>
#include <set>

#include "game/online/desk/OnlineDesk.h"

namespace engine {
class Scene;
}

namespace game {

/// Stands in for a server, for samples and tests of online windows. Its fields say what it answers; answers come in the
/// next frame. It is a service of the scene, and sets itself in the scene's OnlineDesk.
class OnlineStandIn : public IAccount, public IPeople, public IRooms, public ITalk, public IRanking {
public:
  explicit OnlineStandIn(engine::Scene& scene);

  /// Whether there is a connection. Without one, nothing can be sent.
  bool Connected = true;
  /// Whether a lost session can be renewed.
  bool Renews = false;
  /// Whether the connection is interrupted for a moment.
  bool Interrupted = false;
  /// Whether the server can send e-mails.
  bool SendsMail = true;
  /// Whether requests are accepted but never answered.
  bool Silent = false;
  /// The message with which all requests fail; empty if they succeed.
  std::string Refusal = {};

  OwnAccount Account{"A1", "aurelia", "aurelia@example.com", "Aurelia"};
  std::string PolicyPage = "https://example.com/privacy";
  std::map<AccountSwitch, bool> Switches = {};
  std::vector<Person> FriendList = {};
  std::vector<Person> LastSeenList = {};
  RoomLists RoomList = {};
  std::optional<RoomEntry> Room = {};
  std::vector<Seat> SeatList = {};
  std::set<std::string> Invited = {};
  std::set<std::string> Blocked = {};
  /// For how many milliseconds a live game still waits for each absent player, by the player's id in the game.
  std::map<int32_t, int64_t> Awaited = {};
  std::map<Chat, std::vector<ChatLine>> ChatLines = {};
  std::vector<NotificationEntry> NotificationList = {};
  /// The last request, as a text.
  std::string LastCall = {};
  NewRoom LastRoom = {};

  /// The user's results in ranked games, and the users whose ranks are near his.
  std::optional<SeasonResult> Season = {};
  std::vector<Person> OpponentList = {};

  // IAccount
  bool IsConnected() const override { return Connected; }
  bool IsServerSilent() const override { return Connected && Interrupted; }
  OwnAccount Own() const override { return Account; }
  bool IsOn(AccountSwitch what) const override;
  bool IsOffered(AccountSwitch what) const override { return what != AccountSwitch::PushNotifications && SendsMail; }
  void RequestServerFacts() override {}
  std::string PrivacyPolicy() const override { return PolicyPage; }
  bool IsProviderAvailable(AuthorizationProvider) const override { return false; }
  bool SignIn(const std::string& usernameOrEmail, const std::string& password) override;
  bool SignInWith(AuthorizationProvider) override { return false; }
  bool SignUp(const NewAccount& account) override;
  bool SignOut() override;
  /// Ends the connection and raises OnDisconnected. Tests also use this function to simulate a lost connection.
  void Disconnect() override;
  bool SendRecoveryEmail(const std::string& email) override;
  bool RenewSession(bool rejoinToRoom) override;
  bool IsSessionRenewing() const override { return false; }
  std::string WhyDisconnected() const override { return "LKey_YouWereDisconnected"; }
  bool ChangePassword(const std::string& current, const std::string& future) override;
  bool ChangeDisplayName(const std::string& name) override;
  bool AddCredentials(const std::string& username, const std::string& email, const std::string& password) override;
  bool Link(AuthorizationProvider) override { return false; }
  bool Switch(AccountSwitch what, bool on) override;

  // IPeople
  std::vector<Person> Friends() const override { return FriendList; }
  std::vector<Person> LastSeen() const override { return LastSeenList; }
  bool IsOnline(const std::string& userId) const override;
  bool IsFriend(const std::string& userId) const override;
  bool Find(const PersonQuery& who) override;
  bool Describe(const std::string& userId) override;
  bool AddFriend(const std::string& userId) override;
  bool RemoveFriend(const std::string& userId) override;
  bool IsBlocked(const std::string& userId) const override { return Blocked.contains(userId); }
  bool Block(const std::string& userId) override;
  bool Unblock(const std::string& userId) override;
  bool Report(const PlayerReport& report) override;

  // IRooms
  bool IsInLobby() const override { return Connected && !Room && isAtRest; }
  bool IsAbleToJoinRoom() const override { return IsInLobby(); }
  RoomLists Lists() const override { return RoomList; }
  bool RefreshLists() override;
  bool RejectInvitation(const std::string& room) override;
  bool CreateRoom(const NewRoom& room) override;
  bool JoinToRoom(const std::string& room, const std::string& password) override;
  bool AbandonRoom(const std::string& room) override;
  bool LeaveRoom(bool abandon) override;
  bool IsInRoom() const override { return Connected && Room; }
  std::optional<RoomEntry> CurrentRoom() const override { return Room; }
  std::vector<Seat> Seats() const override { return SeatList; }
  bool HasGameBeenRestarted() const override { return false; }
  bool IsOnlyOneHumanInClosedRoom() const override { return false; }
  bool TakeColor(PlayerColor color, int32_t slot) override;
  bool SetReady(bool ready) override;
  bool AddAIPlayer(PlayerType type, const std::string& name, int32_t slot) override;
  bool ModifyAIPlayerType(int32_t actor, PlayerType type) override;
  bool DeleteAIPlayer(int32_t actor) override;
  bool GiveUpSeat(int32_t actor) override;
  bool CanGameBeStarted() const override;
  bool StartGame() override;
  bool Invite(const std::string& userId) override;
  bool WasInvited(const std::string& userId) const override { return Invited.contains(userId); }
  bool IsAwaited(int32_t playerInGameId) const override { return AwaitedFor(playerInGameId).has_value(); }
  std::optional<int64_t> AwaitedFor(int32_t playerInGameId) const override;

  // ITalk
  bool Say(Chat where, const std::string& message) override;
  std::vector<ChatLine> Lines(Chat where) const override;
  bool RefreshLines(Chat where) override;
  bool HasUnreadLines(Chat) const override { return false; }
  void MarkLinesAsRead(Chat) override {}
  std::vector<NotificationEntry> Notifications() const override { return NotificationList; }
  bool HasUnreadNotifications() const override;
  void MarkNotificationsAsRead() override;
  void MarkCurrentRoomNotificationsAsRead() override {}

  // IRanking
  std::string SeasonName() const override;
  std::optional<SeasonResult> OwnResult() const override { return Season; }
  std::vector<Person> Opponents() const override { return OpponentList; }
  std::optional<int32_t> RankOf(const std::string& userId) const override;
  void Refresh() override { OnRankingChanged(); }

private:
  /// Notes a request in LastCall. Returns false if it can't be sent.
  bool ask(std::string_view call);
  bool succeeds() const { return Refusal.empty(); }
  /// Notes a request, and calls `reply` in the next frame, unless Silent is set. Returns false if it can't be sent.
  bool answer(std::string_view call, const std::function<void()>& reply);
  /// Notes a request to join or create a room. Then calls `join`, or raises the event for a failure.
  bool enter(std::string_view call, const std::function<void()>& join);
  void comeToLobby();
  bool removeSeat(std::string_view call, int32_t actor);
  Seat* seatOf(int32_t actor);
  Seat* localSeat();

  /// Whether no room is being entered or left at the moment.
  bool isAtRest = true;
  std::vector<std::function<void()>> underWay;
  engine::Subscription serving;
};

}  // namespace game
