#include "game/online/menus/OnlineStandIn.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

OnlineStandIn::OnlineStandIn(engine::Scene& scene) {
  scene.Service<OnlineDesk>() = {.Account = this, .People = this, .Rooms = this, .Talk = this};
}

bool OnlineStandIn::ask(std::string_view call) {
  LastCall = call;
  return Connected;
}

bool OnlineStandIn::answer(std::string_view call, const std::function<void()>& reply) {
  if (!ask(call)) return false;
  if (!Silent) reply();
  return true;
}

void AddOnlineMenusWithStandIn(engine::Templates& templates) {
  AddOnlineMenus(templates, [](engine::Scene& scene) { scene.Service<OnlineStandIn>(); });
}

// IAccount

bool OnlineStandIn::IsOn(AccountSwitch what) const {
  const auto found = Switches.find(what);
  return found != Switches.end() && found->second;
}

/// This is how one gets a connection.
bool OnlineStandIn::SignIn(const std::string& usernameOrEmail, const std::string&) {
  LastCall = "SignIn " + usernameOrEmail;
  if (Silent) return true;
  Connected = succeeds();
  OnSignedIn(Connected, Refusal);
  return true;
}

bool OnlineStandIn::SignUp(const NewAccount& account) {
  LastCall = "SignUp " + account.Username;
  if (Silent) return true;
  Connected = succeeds();
  if (!Connected) {
    OnSignUpFailed(false, Refusal);
    return true;
  }
  Account = {"A1", account.Username, account.Email, account.DisplayName};
  OnSignedIn(true, "");
  return true;
}

bool OnlineStandIn::SignOut() {
  LastCall = "SignOut";
  Connected = false;
  OnSignedIn(false, "");
  return true;
}

bool OnlineStandIn::SendRecoveryEmail(const std::string&) {
  LastCall = "SendRecoveryEmail";
  if (!Silent) OnRecoveryEmailSent(succeeds(), Refusal);
  return true;
}

bool OnlineStandIn::RenewSession(bool) {
  LastCall = "RenewSession";
  return false;
}

bool OnlineStandIn::ChangePassword(const std::string&, const std::string&) {
  return answer("ChangePassword", [&] { OnPasswordChanged(succeeds(), Refusal); });
}

bool OnlineStandIn::ChangeDisplayName(const std::string& name) {
  return answer("ChangeDisplayName", [&] {
    if (succeeds()) Account.DisplayName = name;
    OnDisplayNameChanged(succeeds(), Refusal);
  });
}

bool OnlineStandIn::AddCredentials(const std::string& username, const std::string& email, const std::string&) {
  return answer("AddCredentials", [&] {
    if (succeeds()) Account.Username = username;
    if (succeeds()) Account.Email = email;
    OnCredentialsAdded(succeeds(), Refusal);
  });
}

bool OnlineStandIn::Switch(AccountSwitch what, bool on) {
  return answer("Switch", [&] { Switches[what] = on; });
}

// IPeople

bool OnlineStandIn::IsOnline(const std::string& userId) const {
  return std::ranges::any_of(FriendList, [&](const Person& who) { return who.Id == userId && who.IsOnline; });
}

bool OnlineStandIn::IsFriend(const std::string& userId) const {
  return std::ranges::find(FriendList, userId, &Person::Id) != FriendList.end();
}

bool OnlineStandIn::Find(const PersonQuery& who) {
  return answer("Find", [&] {
    const auto found = std::ranges::find(LastSeenList, who.DisplayName, &Person::DisplayName);
    OnFound(who, found == LastSeenList.end() ? std::nullopt : std::optional(*found));
  });
}

bool OnlineStandIn::Describe(const std::string& userId) {
  return answer("Describe", [&] {
    for (const auto* list : {&FriendList, &LastSeenList}) {
      const auto found = std::ranges::find(*list, userId, &Person::Id);
      if (found != list->end()) return OnDescribed(*found);
    }
  });
}

bool OnlineStandIn::AddFriend(const std::string& userId) {
  return answer("AddFriend", [&] {
    const auto found = std::ranges::find(LastSeenList, userId, &Person::Id);
    if (succeeds() && found != LastSeenList.end()) FriendList.push_back(*found);
    OnFriendAdded(userId, succeeds(), Refusal);
    OnFriendsChanged();
  });
}

bool OnlineStandIn::RemoveFriend(const std::string& userId) {
  return answer("RemoveFriend", [&] {
    if (succeeds()) std::erase_if(FriendList, [&](const Person& who) { return who.Id == userId; });
    OnFriendRemoved(userId, succeeds(), Refusal);
    OnFriendsChanged();
  });
}

bool OnlineStandIn::Block(const std::string& userId) {
  return answer("Block", [&] {
    if (succeeds()) Blocked.insert(userId);
    OnBlocked(userId, succeeds(), Refusal);
  });
}

bool OnlineStandIn::Unblock(const std::string& userId) {
  return answer("Unblock", [&] {
    if (succeeds()) Blocked.erase(userId);
    OnUnblocked(userId, succeeds(), Refusal);
  });
}

bool OnlineStandIn::Report(const PlayerReport& report) {
  return answer("Report " + report.Message, [&] { OnReported(report.UserId, succeeds(), Refusal); });
}

// IRooms

bool OnlineStandIn::RefreshLists() {
  return answer("RefreshLists", [&] { OnLists(RoomList); });
}

bool OnlineStandIn::RejectInvitation(const std::string& room) {
  return answer("RejectInvitation", [&] {
    std::erase_if(RoomList.Invitations, [&](const auto& invitation) { return invitation.Room.RoomName == room; });
    OnLists(RoomList);
  });
}

bool OnlineStandIn::CreateRoom(const NewRoom& room) {
  LastRoom = room;
  return answer("CreateRoom", [&] {
    if (!succeeds()) return OnCreateOrJoinToRoomFailed(Refusal);
    Room = {.RoomName = "New",
            .DisplayRoomName = room.DisplayName,
            .Password = room.Password,
            .PlayersCount = 1,
            .MaxPlayers = room.MaxPlayers,
            .Options = room.Options};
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
  return answer("JoinToRoom " + room, [&] {
    if (!succeeds()) return OnCreateOrJoinToRoomFailed(Refusal);
    for (const auto* list : {&RoomList.Saved, &RoomList.Open}) {
      const auto found = std::ranges::find(*list, room, &RoomEntry::RoomName);
      if (found != list->end()) Room = *found;
    }
    OnJoined(room);
  });
}

bool OnlineStandIn::AbandonRoom(const std::string& room) {
  return answer("AbandonRoom " + room, [&] {
    std::erase_if(RoomList.Saved, [&](const RoomEntry& each) { return each.RoomName == room; });
    OnLists(RoomList);
  });
}

bool OnlineStandIn::LeaveRoom(bool abandon) {
  if (!Room) return false;
  if (abandon) std::erase_if(RoomList.Saved, [&](const RoomEntry& each) { return each.RoomName == Room->RoomName; });
  Room.reset();
  OnLeft();
  LastCall = abandon ? "LeaveRoom for good" : "LeaveRoom";
  OnLists(RoomList);
  return true;
}

Seat* OnlineStandIn::seatOf(int32_t actor) {
  const auto found = std::ranges::find(SeatList, actor, &Seat::ActorID);
  return found == SeatList.end() ? nullptr : &*found;
}

Seat* OnlineStandIn::localSeat() {
  const auto found = std::ranges::find(SeatList, true, &Seat::IsLocal);
  return found == SeatList.end() ? nullptr : &*found;
}

bool OnlineStandIn::TakeColor(PlayerColor color, int32_t slot) {
  return answer("TakeColor", [&] {
    auto* seat = localSeat();
    if (!seat) return;
    seat->PlayerColor = color;
    seat->SlotId = slot;
  });
}

bool OnlineStandIn::SetReady(bool ready) {
  return answer("SetReady", [&] {
    if (auto* seat = localSeat()) seat->Ready = ready;
  });
}

bool OnlineStandIn::AddAIPlayer(PlayerType type, const std::string& name, int32_t slot) {
  return answer("AddAIPlayer", [&] {
    const auto actor = static_cast<int32_t>(1000 + SeatList.size());
    SeatList.push_back(
        {.Nickname = name, .ActorID = actor, .PlayerType = type, .SlotId = slot, .IsActive = true, .Ready = true});
  });
}

bool OnlineStandIn::ModifyAIPlayerType(int32_t actor, PlayerType type) {
  return answer("ModifyAIPlayerType", [&] {
    if (auto* seat = seatOf(actor)) seat->PlayerType = type;
  });
}

bool OnlineStandIn::removeSeat(std::string_view call, int32_t actor) {
  return answer(call, [&] { std::erase_if(SeatList, [&](const Seat& seat) { return seat.ActorID == actor; }); });
}

bool OnlineStandIn::DeleteAIPlayer(int32_t actor) {
  return removeSeat("DeleteAIPlayer", actor);
}

bool OnlineStandIn::GiveUpSeat(int32_t actor) {
  return removeSeat("GiveUpSeat", actor);
}

bool OnlineStandIn::CanGameBeStarted() const {
  return SeatList.size() > 1 && std::ranges::all_of(SeatList, &Seat::Ready);
}

bool OnlineStandIn::StartGame() {
  return CanGameBeStarted() && answer("StartGame", [&] { OnGameStarted(); });
}

bool OnlineStandIn::Invite(const std::string& userId) {
  return answer("Invite", [&] {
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
  return answer("Say", [&] {
    ChatLines[where].push_back(
        {.Message = message, .SenderName = Account.DisplayName, .SenderId = Account.Id, .IsSenderLocal = true});
    OnLines(where, {ChatLines[where].back()});
  });
}

std::vector<ChatLine> OnlineStandIn::Lines(Chat where) const {
  const auto found = ChatLines.find(where);
  if (found == ChatLines.end()) return {};
  std::vector<ChatLine> lines = found->second;
  std::erase_if(lines, [this](const ChatLine& line) { return IsBlocked(line.SenderId); });
  return lines;
}

bool OnlineStandIn::HasUnreadNotifications() const {
  return std::ranges::any_of(NotificationList, std::not_fn(&NotificationEntry::Read));
}

void OnlineStandIn::MarkNotificationsAsRead() {
  for (auto& notification : NotificationList) notification.Read = true;
}

void OnlineStandIn::MarkRoomNotificationsAsRead(const std::string& room) {
  for (auto& notification : NotificationList) notification.Read |= notification.RoomId == room;
}

bool OnlineStandIn::RefreshLines(Chat where) {
  return answer("RefreshLines", [&] { OnLinesChanged(where); });
}

// IRanking

std::string OnlineStandIn::SeasonName() const {
  return FillText(LanguageManager::GetLocalized("LKey_Season"), {"2026"});
}

std::optional<int32_t> OnlineStandIn::RankOf(const std::string& userId) const {
  const auto found = std::ranges::find(OpponentList, userId, &Person::Id);
  if (found == OpponentList.end()) return std::nullopt;
  return static_cast<int32_t>(found - OpponentList.begin()) + 1;
}

}  // namespace game
