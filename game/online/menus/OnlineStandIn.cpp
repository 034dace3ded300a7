/*
 * Plays the server's part inside the scene. A request is noted in LastCall and its reply is queued
 * in underWay; the next Updates phase runs the reply, which changes the public fields or raises an
 * event. Requests that need a connection go through answer, while sign-in, sign-up, recovery and
 * renewal queue their replies themselves, because they have to work without one. Entering and
 * leaving rooms also depends on isAtRest, which together with Connected and Room decides whether
 * the user is in the lobby. Refusal and Silent are read when a reply runs, so a test can still
 * change them after the request.
 */
#include "game/online/menus/OnlineStandIn.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/services/texts/FillText.h"

namespace game {

OnlineStandIn::OnlineStandIn(engine::Scene& scene) {
  scene.Service<OnlineDesk>() = {.Account = this, .People = this, .Rooms = this, .Talk = this};
  serving = scene.During(engine::Phase::Updates).Subscribe([this] {
    // The queue is emptied before its replies run. A reply may queue another one, as comeToLobby
    // does, and that would invalidate the loop over the same vector. The new reply waits for the
    // next frame instead.
    for (const auto& reply : std::exchange(underWay, {})) reply();
  });
}

bool OnlineStandIn::ask(std::string_view call) {
  // Noted even without a connection, so a test also sees requests that could not be sent.
  LastCall = call;
  return Connected;
}

bool OnlineStandIn::answer(std::string_view call, const std::function<void()>& reply) {
  if (!ask(call)) return false;
  // Copies `reply`, because the caller's function is gone by the next frame. Connected and Silent
  // are checked when the reply is due, so a request that was sent before the connection ended
  // stays unanswered.
  underWay.push_back([this, reply] {
    if (Connected && !Silent) reply();
  });
  return true;
}

void AddOnlineMenusWithStandIn(engine::Templates& templates) {
  // Asking for the service is enough, because the constructor of OnlineStandIn fills the desk.
  AddOnlineMenus(templates, [](engine::Scene& scene) { scene.Service<OnlineStandIn>(); });
}

// IAccount

bool OnlineStandIn::IsOn(AccountSwitch what) const {
  // A switch without an entry is off. Unlike operator[], find adds no entry and works in a const
  // method.
  const auto found = Switches.find(what);
  return found != Switches.end() && found->second;
}

/// Signs in. Unlike other requests, this one needs no connection, but creates it.
bool OnlineStandIn::SignIn(const std::string& usernameOrEmail, const std::string&) {
  LastCall = "SignIn " + usernameOrEmail;
  underWay.push_back([this] {
    if (Silent) return;
    // A refused sign-in also ends a connection that existed before. Connected is set before the
    // event, so listeners already see the new state.
    Connected = succeeds();
    OnSignedIn(Connected, Refusal);
  });
  return true;
}

bool OnlineStandIn::SignUp(const NewAccount& account) {
  LastCall = "SignUp " + account.Username;
  underWay.push_back([this, account] {
    if (Silent) return;
    Connected = succeeds();
    // Only a failure raises OnSignUpFailed. A success stores the new account and is then reported
    // like a sign-in.
    if (!Connected) return OnSignUpFailed(false, Refusal);
    Account = {"A1", account.Username, account.Email, account.DisplayName};
    OnSignedIn(true, "");
  });
  return true;
}

// Takes effect within the call, not in the next frame, so listeners of OnSignedIn run before this
// returns.
bool OnlineStandIn::SignOut() {
  LastCall = "SignOut";
  Connected = false;
  OnSignedIn(false, "");
  return true;
}

void OnlineStandIn::Disconnect() {
  Connected = false;
  Room.reset();
  // Ends a move between rooms that was under way. Otherwise IsInLobby would stay false after the
  // next sign-in.
  isAtRest = true;
  // Drops queued replies before the event. Those of SignIn or comeToLobby don't check Connected
  // and would still run after the connection has ended.
  underWay.clear();
  OnDisconnected();
}

bool OnlineStandIn::SendRecoveryEmail(const std::string&) {
  LastCall = "SendRecoveryEmail";
  // Queued without `answer`, since a user who forgot his password has no connection yet.
  underWay.push_back([this] {
    if (!Silent) OnRecoveryEmailSent(succeeds(), Refusal);
  });
  return true;
}

bool OnlineStandIn::RenewSession(bool) {
  LastCall = "RenewSession";
  if (!Renews) return false;
  // Takes two frames: the first restores the connection and raises OnSessionRenewed, the second
  // brings the user to the lobby. In between, IsInLobby is false although Connected is true.
  isAtRest = false;
  underWay.push_back([this] {
    Connected = true;
    OnSessionRenewed(true, "");
    comeToLobby();
  });
  return true;
}

bool OnlineStandIn::ChangePassword(const std::string&, const std::string&) {
  return answer("ChangePassword", [this] { OnPasswordChanged(succeeds(), Refusal); });
}

bool OnlineStandIn::ChangeDisplayName(const std::string& name) {
  return answer("ChangeDisplayName", [this, name] {
    // The name changes before the event, so a listener that calls Own gets the new one. After a
    // refusal the old name stays.
    if (succeeds()) Account.DisplayName = name;
    OnDisplayNameChanged(succeeds(), Refusal);
  });
}

bool OnlineStandIn::AddCredentials(const std::string& username, const std::string& email, const std::string&) {
  return answer("AddCredentials", [=, this] {
    if (succeeds()) Account.Username = username;
    if (succeeds()) Account.Email = email;
    OnCredentialsAdded(succeeds(), Refusal);
  });
}

bool OnlineStandIn::Switch(AccountSwitch what, bool on) {
  // Raises no event; the new value can be read with IsOn from the next frame on.
  return answer("Switch", [=, this] { Switches[what] = on; });
}

// IPeople

bool OnlineStandIn::IsOnline(const std::string& userId) const {
  // Looks only at friends. Anybody else counts as offline, even if his entry in LastSeenList says
  // otherwise.
  return std::ranges::any_of(FriendList, [&](const Person& who) { return who.Id == userId && who.IsOnline; });
}

bool OnlineStandIn::IsFriend(const std::string& userId) const {
  return std::ranges::find(FriendList, userId, &Person::Id) != FriendList.end();
}

bool OnlineStandIn::Find(const PersonQuery& who) {
  return answer("Find", [=, this] {
    // Compares the whole display name, and only with LastSeenList. If nobody has it, the event
    // carries std::nullopt.
    const auto found = std::ranges::find(LastSeenList, who.DisplayName, &Person::DisplayName);
    OnFound(who, found == LastSeenList.end() ? std::nullopt : std::optional(*found));
  });
}

bool OnlineStandIn::Describe(const std::string& userId) {
  return answer("Describe", [=, this] {
    for (const auto* list : {&FriendList, &LastSeenList}) {
      const auto found = std::ranges::find(*list, userId, &Person::Id);
      // Friends come first, and the return ends the search, so a person in both lists is described
      // once. An unknown id raises no event.
      if (found != list->end()) return OnDescribed(*found);
    }
  });
}

bool OnlineStandIn::AddFriend(const std::string& userId) {
  return answer("AddFriend", [=, this] {
    const auto found = std::ranges::find(LastSeenList, userId, &Person::Id);
    // The person is copied, so he stays in LastSeenList too.
    if (succeeds() && found != LastSeenList.end()) FriendList.push_back(*found);
    OnFriendAdded(userId, succeeds(), Refusal);
    OnFriendsChanged();
  });
}

bool OnlineStandIn::RemoveFriend(const std::string& userId) {
  return answer("RemoveFriend", [=, this] {
    if (succeeds()) std::erase_if(FriendList, [&](const Person& who) { return who.Id == userId; });
    OnFriendRemoved(userId, succeeds(), Refusal);
    OnFriendsChanged();
  });
}

bool OnlineStandIn::Block(const std::string& userId) {
  return answer("Block", [=, this] {
    if (succeeds()) Blocked.insert(userId);
    OnBlocked(userId, succeeds(), Refusal);
  });
}

bool OnlineStandIn::Unblock(const std::string& userId) {
  return answer("Unblock", [=, this] {
    if (succeeds()) Blocked.erase(userId);
    OnUnblocked(userId, succeeds(), Refusal);
  });
}

bool OnlineStandIn::Report(const PlayerReport& report) {
  // The message becomes part of LastCall, so that a test can check what was reported.
  return answer("Report " + report.Message, [=, this] { OnReported(report.UserId, succeeds(), Refusal); });
}

// IRooms

bool OnlineStandIn::RefreshLists() {
  return answer("RefreshLists", [this] { OnLists(RoomList); });
}

bool OnlineStandIn::RejectInvitation(const std::string& room) {
  return answer("RejectInvitation", [=, this] {
    std::erase_if(RoomList.Invitations, [&](const auto& invitation) { return invitation.Room.RoomName == room; });
    OnLists(RoomList);
  });
}

bool OnlineStandIn::CreateRoom(const NewRoom& room) {
  // Kept even if the request is turned down, so a test can read what the window asked for.
  LastRoom = room;
  return enter("CreateRoom", [=, this] {
    Room = {.RoomName = "New",
            .DisplayRoomName = room.DisplayName,
            .Password = room.Password,
            .PlayersCount = 1,
            .MaxPlayers = room.MaxPlayers,
            .Options = room.Options};
    // Replaces the seats of an earlier room. JoinToRoom leaves SeatList alone, so whoever joins
    // finds the seats that were prepared there.
    SeatList = {{.Nickname = Account.DisplayName,
                 .ActorID = 1,
                 .PlayerType = PlayerType::Human,
                 .UserId = Account.Id,
                 .IsLocal = true,
                 .IsActive = true,
                 .RoomOwner = true}};
    OnJoined(Room->RoomName);
  });
}

bool OnlineStandIn::JoinToRoom(const std::string& room, const std::string&) {
  return enter("JoinToRoom " + room, [=, this] {
    for (const auto* list : {&RoomList.Saved, &RoomList.Open}) {
      const auto found = std::ranges::find(*list, room, &RoomEntry::RoomName);
      // The search goes on after a hit, so an entry in Open replaces one of the same name in
      // Saved.
      if (found != list->end()) Room = *found;
    }
    OnJoined(room);
  });
}

bool OnlineStandIn::AbandonRoom(const std::string& room) {
  return answer("AbandonRoom " + room, [=, this] {
    std::erase_if(RoomList.Saved, [&](const RoomEntry& each) { return each.RoomName == room; });
    OnLists(RoomList);
  });
}

bool OnlineStandIn::LeaveRoom(bool abandon) {
  // A second call while the user is already leaving returns false, because isAtRest is false until
  // comeToLobby has finished.
  if (!Room || !isAtRest) return false;
  isAtRest = false;
  // Raised at once, while Room is still set. Room is emptied in the next frame, and the lobby is
  // reached one frame later.
  OnLeft();
  return answer(abandon ? "LeaveRoom for good" : "LeaveRoom", [=, this] {
    // Has to come before the reset, because it reads the name of the room.
    if (abandon) std::erase_if(RoomList.Saved, [&](const RoomEntry& each) { return each.RoomName == Room->RoomName; });
    Room.reset();
    comeToLobby();
  });
}

/// Brings the user back to the lobby in the next frame, and raises OnLists.
void OnlineStandIn::comeToLobby() {
  underWay.push_back([this] {
    // Set before the event, so that listeners of OnLists find IsInLobby true.
    isAtRest = true;
    OnLists(RoomList);
  });
}

bool OnlineStandIn::enter(std::string_view call, const std::function<void()>& join) {
  if (!IsInLobby()) return false;
  // Blocks a second attempt until the reply. If Silent is set, no reply comes, and only Disconnect
  // ends the wait.
  isAtRest = false;
  return answer(call, [=, this] {
    // After a success the user rests in the room. After a refusal isAtRest stays false for one
    // more frame, so the event for the failure comes before the return to the lobby.
    isAtRest = succeeds();
    if (isAtRest) return join();
    OnCreateOrJoinToRoomFailed(Refusal);
    comeToLobby();
  });
}

// The pointer leads into SeatList and is valid only until a seat is added or removed.
Seat* OnlineStandIn::seatOf(int32_t actor) {
  const auto found = std::ranges::find(SeatList, actor, &Seat::ActorID);
  return found == SeatList.end() ? nullptr : &*found;
}

Seat* OnlineStandIn::localSeat() {
  const auto found = std::ranges::find(SeatList, true, &Seat::IsLocal);
  return found == SeatList.end() ? nullptr : &*found;
}

bool OnlineStandIn::TakeColor(PlayerColor color, int32_t slot) {
  return answer("TakeColor", [=, this] {
    auto* seat = localSeat();
    if (!seat) return;
    seat->PlayerColor = color;
    seat->SlotId = slot;
  });
}

bool OnlineStandIn::SetReady(bool ready) {
  return answer("SetReady", [=, this] {
    if (auto* seat = localSeat()) seat->Ready = ready;
  });
}

bool OnlineStandIn::AddAIPlayer(PlayerType type, const std::string& name, int32_t slot) {
  return answer("AddAIPlayer", [=, this] {
    // Counted when the reply runs, so two requests in one frame get different numbers: with four
    // seats, 1004 and then 1005. AI players are ready at once, so a start waits only for humans.
    const auto actor = static_cast<int32_t>(1000 + SeatList.size());
    SeatList.push_back(
        {.Nickname = name, .ActorID = actor, .PlayerType = type, .SlotId = slot, .IsActive = true, .Ready = true});
  });
}

bool OnlineStandIn::ModifyAIPlayerType(int32_t actor, PlayerType type) {
  return answer("ModifyAIPlayerType", [=, this] {
    if (auto* seat = seatOf(actor)) seat->PlayerType = type;
  });
}

bool OnlineStandIn::removeSeat(std::string_view call, int32_t actor) {
  return answer(call, [=, this] { std::erase_if(SeatList, [&](const Seat& seat) { return seat.ActorID == actor; }); });
}

bool OnlineStandIn::DeleteAIPlayer(int32_t actor) {
  return removeSeat("DeleteAIPlayer", actor);
}

bool OnlineStandIn::GiveUpSeat(int32_t actor) {
  return removeSeat("GiveUpSeat", actor);
}

bool OnlineStandIn::CanGameBeStarted() const {
  // The size is checked too, because a lone player can't start and all_of is true for an empty
  // list.
  return SeatList.size() > 1 && std::ranges::all_of(SeatList, &Seat::Ready);
}

bool OnlineStandIn::StartGame() {
  // If the game can't be started, nothing is sent and LastCall keeps its value.
  return CanGameBeStarted() && answer("StartGame", [this] {
           Room->IsGameStarted = true;
           OnGameStarted();
         });
}

bool OnlineStandIn::Invite(const std::string& userId) {
  return answer("Invite", [=, this] {
    if (succeeds()) Invited.insert(userId);
    OnInvited(userId, succeeds());
  });
}

std::optional<int64_t> OnlineStandIn::AwaitedFor(int32_t playerInGameId) const {
  const auto found = Awaited.find(playerInGameId);
  return found == Awaited.end() ? std::nullopt : std::optional(found->second);
}

// ITalk

bool OnlineStandIn::Say(Chat where, const std::string& message) {
  return answer("Say", [=, this] {
    ChatLines[where].push_back(
        {.Message = message, .SenderName = Account.DisplayName, .SenderId = Account.Id, .IsSenderLocal = true});
    // Passes only the new line, not the whole chat.
    OnLines(where, {ChatLines[where].back()});
  });
}

std::vector<ChatLine> OnlineStandIn::Lines(Chat where) const {
  const auto found = ChatLines.find(where);
  if (found == ChatLines.end()) return {};
  std::vector<ChatLine> lines = found->second;
  // Lines of blocked users are hidden from the copy but kept in ChatLines, so they return after
  // Unblock.
  std::erase_if(lines, [this](const ChatLine& line) { return IsBlocked(line.SenderId); });
  return lines;
}

bool OnlineStandIn::HasUnreadNotifications() const {
  return std::ranges::any_of(NotificationList, std::not_fn(&NotificationEntry::Read));
}

void OnlineStandIn::MarkNotificationsAsRead() {
  for (auto& notification : NotificationList) notification.Read = true;
}

bool OnlineStandIn::RefreshLines(Chat where) {
  return answer("RefreshLines", [=, this] { OnLinesChanged(where); });
}

// IRanking

std::string OnlineStandIn::SeasonName() const {
  return Translate("LKey_Season_3", {"2026"});
}

std::optional<int32_t> OnlineStandIn::RankOf(const std::string& userId) const {
  const auto found = std::ranges::find(OpponentList, userId, &Person::Id);
  if (found == OpponentList.end()) return std::nullopt;
  // Ranks start at 1 and follow the order of the list: the third opponent has rank 3.
  return static_cast<int32_t>(found - OpponentList.begin()) + 1;
}

}  // namespace game
