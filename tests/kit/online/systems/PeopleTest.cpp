#include <gtest/gtest.h>

#include "kit/online/records/ServerConsts.h"
#include "kit/online/systems/OnlineManager_core.h"
#include "kit/online/systems/tolvarine/GameRecords.h"
#include "tests/game/online/server/FragileLine.h"
#include "tests/kit/online/server/MatchServer.h"

namespace game::online::systems {

namespace {

/// A program with all systems of the second layer of online play (see kit/README.md).
struct Device {
  Device(LocalServer& server, const std::string& name, bool isNew)
      : Online([this, &server] { return std::make_unique<FragileLine>(HasNetwork ? server.Dial() : nullptr, line); },
               [&server] { return server.Now(); }, {}) {
    if (isNew) {
      Online.Authorization.CreateAccount(name + "@example.com", "caduceus", name, name + " Maximus");
    } else {
      Online.Authorization.SignIn(name + "@example.com", "caduceus", "");
    }
  }

  std::string Id() const { return Online.Authorization.UserID(); }

  void LoseNetwork() {
    HasNetwork = false;
    if (line) line->Break();
  }

  bool HasNetwork = true;

private:
  FragileLine* line = nullptr;

public:
  OnlineManager_core Online;
};

constexpr const char* Names[] = {"Gaius", "Livia", "Titus"};

/// Three users, each with a device that stays connected.
class PeopleTest : public testing::Test {
protected:
  PeopleTest() {
    for (const auto* name : Names) {
      devices.push_back(std::make_unique<Device>(server, name, true));
      settle();
    }
  }

  void settle() {
    for (int quiet = 0; quiet < 4; ++quiet) {
      if (server.Serve()) quiet = 0;
      for (const auto& device : devices) device->Online.Service();
    }
  }
  /// Moves the clock on, so that the systems repeat their regular requests.
  void wait(int64_t milliseconds) {
    server.Wait(milliseconds);
    settle();
  }

  OnlineManager_core& gaius() { return devices[0]->Online; }
  OnlineManager_core& livia() { return devices[1]->Online; }
  OnlineManager_core& titus() { return devices[2]->Online; }
  std::string id(size_t device) const { return devices[device]->Id(); }

  std::vector<std::string> friendsOf(OnlineManager_core& who) {
    who.Users.RequestRefreshFriendList();
    settle();
    std::vector<std::string> names;
    for (const auto& user : who.Users.GetCachedFriendList()) names.push_back(user.DisplayName);
    return names;
  }

  MatchServer server;
  std::vector<std::unique_ptr<Device>> devices;
};

TEST_F(PeopleTest, FriendsAndBlocks) {
  std::vector<std::string> refused;
  const auto refusals =
      gaius().Users.OnCantAddFriendOfId.Subscribe([&](const std::string& user) { refused.push_back(user); });
  EXPECT_TRUE(gaius().Users.AddFriend(id(1)));
  EXPECT_FALSE(gaius().Users.AddFriend(""));
  settle();
  // A friend is only in the list of the user who has added him.
  EXPECT_EQ(friendsOf(gaius()), std::vector<std::string>{"Livia Maximus"});
  EXPECT_EQ(friendsOf(livia()), std::vector<std::string>());
  livia().Users.AddFriend(id(0));
  settle();
  EXPECT_EQ(friendsOf(livia()), std::vector<std::string>{"Gaius Maximus"});

  EXPECT_TRUE(livia().Users.BlockUser(id(0)));
  settle();
  EXPECT_TRUE(livia().Users.IsUserBlocked(id(0)));
  EXPECT_FALSE(livia().Users.BlockUser(id(0)));
  EXPECT_FALSE(livia().Users.BlockUser(id(1)));
  EXPECT_EQ(friendsOf(gaius()), std::vector<std::string>());
  gaius().Users.AddFriend(id(1));
  settle();
  EXPECT_EQ(refused, std::vector{id(1)});

  EXPECT_TRUE(livia().Users.UnblockUser(id(0)));
  settle();
  EXPECT_FALSE(livia().Users.IsUserBlocked(id(0)));
  gaius().Users.AddFriend(id(1));
  settle();
  EXPECT_EQ(friendsOf(gaius()), std::vector<std::string>{"Livia Maximus"});
}

TEST_F(PeopleTest, SomebodyIsThereWhileOneOfHisDevicesIs) {
  wait(21'000);
  const auto isOnline = [this](size_t who) {
    const auto users = gaius().Users.GetCachedLastOnlineUsers();
    const auto user =
        std::ranges::find(users, who, [&](const auto& found) { return found.UserID == id(who) ? who : 99; });
    return user != users.end() && user->IsOnline;
  };
  EXPECT_EQ(gaius().Users.GetCachedLastOnlineUsers().size(), 3u);
  EXPECT_TRUE(isOnline(1));

  const auto liviasId = id(1);
  devices.push_back(std::make_unique<Device>(server, "Livia", false));
  settle();
  devices.pop_back();
  settle();
  EXPECT_TRUE(isOnline(1));
  livia().Authorization.SignOut();
  settle();
  const auto users = gaius().Users.GetCachedLastOnlineUsers();
  EXPECT_FALSE(std::ranges::find(users, liviasId, &MultiplayerUserInfo_core::UserID)->IsOnline);

  // After a lost connection, a user is still told who is online.
  server.CutAll();
  wait(1'000);
  wait(5'000);
  livia().Authorization.SignIn("livia@example.com", "caduceus", "");
  settle();
  EXPECT_TRUE(isOnline(1));
}

TEST_F(PeopleTest, SearchFindsByEitherNameAndByAddress) {
  std::vector<std::string> found;
  const auto foundOne = gaius().Users.OnOnlineUserFoundByNameOrEmail.Subscribe(
      [&](const MultiplayerUserInfo_core& user) { found.push_back(user.Username); });
  const auto nobody =
      gaius().Users.OnFindUserByNameOrEmailFailed.Subscribe([&](const std::string&) { found.emplace_back("nobody"); });
  for (const auto& [key, text] : std::multimap<std::string_view, std::string>{
           {ServerConsts::UserDisplayname, "Livia Maximus"},
           {ServerConsts::UserDisplayname, "Livia"},
           {ServerConsts::UserDisplayname, "Nero"},
           {ServerConsts::UserEmail, "Titus@example.com"},
       }) {
    gaius().Users.RequestInfoAboutUserOfNameOrEmail({{std::string(key), text}});
    settle();
  }
  EXPECT_EQ(found, (std::vector<std::string>{"Livia", "Livia", "nobody", "Titus"}));
}

TEST_F(PeopleTest, EverybodyHearsTheGlobalChatOnceAlsoAfterAReturn) {
  EXPECT_FALSE(gaius().Chat.RequestSendGlobalChatMessage("  "));
  EXPECT_TRUE(gaius().Chat.RequestSendGlobalChatMessage("Ave"));
  settle();
  server.CutAll();
  wait(1'000);
  wait(5'000);
  EXPECT_TRUE(titus().Chat.RequestSendGlobalChatMessage("Salve"));
  settle();
  for (const auto& device : devices) {
    std::vector<std::string> texts;
    for (const auto& message : device->Online.Chat.GetCachedGlobalChatHistory()) texts.push_back(message.Message);
    EXPECT_EQ(texts, (std::vector<std::string>{"Ave", "Salve"}));
  }
  // A device that connects later gets the history, too.
  devices.push_back(std::make_unique<Device>(server, "Livia", false));
  settle();
  const auto history = devices.back()->Online.Chat.GetCachedGlobalChatHistory();
  ASSERT_EQ(history.size(), 2u);
  EXPECT_EQ(history[0].SenderName, "Gaius Maximus");
  EXPECT_EQ(history[0].UserID, id(0));
}

TEST_F(PeopleTest, TheRoomHearsWhatIsSaidInIt) {
  std::string room;
  const auto created = gaius().Lobby.OnRoomCreated.Subscribe([&](const std::string& id) { room = id; });
  gaius().Lobby.RequestCreateRoom({.displayName = "Ostia", .maxPlayers = 3, .matchType_Core = MatchType_core::Normal},
                                  {});
  settle();
  for (size_t i = 0; i < 2; ++i) devices[i]->Online.Lobby.JoinToRoom(room, "", RoomCreationType::CreatedByUser);
  settle();
  std::vector<std::string> heard;
  const auto hears = livia().Chat.OnRoomChatMessageArrived.Subscribe(
      [&](const ChatMessageInfo_core& message) { heard.push_back(message.SenderName + ": " + message.Message); });
  EXPECT_FALSE(titus().Chat.RequestSendRoomChatMessage("Ave"));
  EXPECT_TRUE(gaius().Chat.RequestSendRoomChatMessage("Ave"));
  settle();
  EXPECT_EQ(heard, std::vector<std::string>{"Gaius Maximus: Ave"});
  auto history = livia().Chat.GetCachedRoomChatHistory();
  settle();
  ASSERT_TRUE(history.await_ready());
  EXPECT_EQ(history.await_resume().size(), 1u);
}

TEST_F(PeopleTest, NotificationsWaitForWhoeverIsAwayAndAreHisAlone) {
  std::string room;
  const auto created = gaius().Lobby.OnRoomCreated.Subscribe([&](const std::string& id) { room = id; });
  gaius().Lobby.RequestCreateRoom({.displayName = "Ostia", .maxPlayers = 3, .matchType_Core = MatchType_core::Normal},
                                  {});
  settle();
  gaius().Lobby.JoinToRoom(room, "", RoomCreationType::CreatedByUser);
  settle();
  gaius().Lobby.RequestInvitePlayerToCurrentRoom(id(1));
  settle();
  wait(21'000);
  ASSERT_EQ(livia().Notifications.GetAllPlayerNotifications().size(), 1u);
  const auto invitation = livia().Notifications.GetAllPlayerNotifications()[0];
  EXPECT_EQ(KindOf(invitation.notificationType), PushNotificationType::InviteToRoom);
  EXPECT_EQ(invitation.additionalInfo.at("rid"), room);
  EXPECT_EQ(invitation.additionalInfo.at("isn"), "Gaius Maximus");
  EXPECT_TRUE(livia().Notifications.HasAnyUnseenNotifications());

  // Notifications that were marked as seen on one device are seen on the next one.
  livia().Notifications.MarkAllNotificationsAsSeen();
  settle();
  EXPECT_FALSE(livia().Notifications.HasAnyUnseenNotifications());
  devices.push_back(std::make_unique<Device>(server, "Livia", false));
  settle();
  wait(21'000);
  EXPECT_EQ(devices.back()->Online.Notifications.GetAllPlayerNotifications().size(), 1u);
  EXPECT_FALSE(devices.back()->Online.Notifications.HasAnyUnseenNotifications());

  // Another user who signs in on the same device doesn't see them.
  devices.back()->Online.Authorization.SignOut();
  settle();
  devices.back()->Online.Authorization.SignIn("titus@example.com", "caduceus", "");
  settle();
  EXPECT_TRUE(devices.back()->Online.Notifications.GetAllPlayerNotifications().empty());
}

/// Three users do random things. Each has a second device, which connects and disconnects. The first devices sometimes
/// lose the network.
class RestlessPeopleTest : public PeopleTest {
protected:
  static constexpr size_t People = 3;

  RestlessPeopleTest() {
    for (size_t i = 0; i < People; ++i) ids[i] = id(i);
    std::string room;
    const auto created = gaius().Lobby.OnRoomCreated.Subscribe([&](const std::string& id) { room = id; });
    gaius().Lobby.RequestCreateRoom({.displayName = "Ostia", .maxPlayers = 3, .matchType_Core = MatchType_core::Normal},
                                    {});
    settle();
    gaius().Lobby.JoinToRoom(room, "", RoomCreationType::CreatedByUser);
    settle();
    // With a seat taken, the room isn't deleted while Gaius is away.
    gaius().Room.JoinGame("Gaius", ToCustomData(SeatData{PlayerColor::Red}));
    waitForLoops();
  }

  /// Waits until all devices have requested all their lists again.
  void waitForLoops() {
    for (int i = 0; i < 45; ++i) wait(1'000);
  }

  void act() {
    const size_t who = random() % People;
    const size_t other = (who + 1 + random() % (People - 1)) % People;
    auto* const device = devices[who]->HasNetwork && random() % 2 == 0 ? devices[who].get() : second[who];
    const auto deed = random() % 10;
    if (deed == 0) return comeOrGo(who);
    if (deed == 1 && !devices[who]->HasNetwork) return comeBack(who);
    if (deed == 1) return devices[who]->LoseNetwork();
    if (!device) return;
    auto& users = device->Online.Users;
    if (deed < 4) {
      users.AddFriend(ids[other]);
      if (blocks[other][who]) return;
      befriends[who][other] = true;
      blocks[who][other] = false;
    } else if (deed == 4) {
      users.DeleteFriend(ids[other]);
      befriends[who][other] = blocks[who][other] = false;
    } else if (deed == 5 && users.BlockUser(ids[other])) {
      blocks[who][other] = true;
      befriends[who][other] = befriends[other][who] = false;
    } else if (deed == 6 && users.UnblockUser(ids[other])) {
      befriends[who][other] = blocks[who][other] = false;
    } else if (deed == 7 && who == 0 && device == devices[0].get() && gaius().Lobby.IsInRoom()) {
      gaius().Lobby.RequestInvitePlayerToCurrentRoom(ids[other]);
      isInvited[other] |= !blocks[other][0];
    } else if (deed > 7) {
      said.push_back("Message " + std::to_string(said.size()));
      EXPECT_TRUE(device->Online.Chat.RequestSendGlobalChatMessage(said.back()));
    }
  }

  void comeOrGo(size_t who) {
    if (second[who]) {
      std::erase_if(devices, [&](const auto& device) { return device.get() == second[who]; });
      second[who] = nullptr;
    } else {
      second[who] = devices.emplace_back(std::make_unique<Device>(server, Names[who], false)).get();
    }
  }
  /// Gives the device its network back. It reconnects within four seconds.
  void comeBack(size_t who) {
    devices[who]->HasNetwork = true;
    for (int second = 0; second < 4; ++second) wait(1'000);
    auto& authorization = devices[who]->Online.Authorization;
    if (authorization.IsConnectedAndSignedIn()) return;
    authorization.SignIn(std::string(Names[who]) + "@example.com", "caduceus", "");
    wait(1'000);
  }

  /// Checks that each connected user sees who is online, except users who have blocked him.
  void checkPresence() {
    for (size_t who = 0; who < People; ++who) {
      if (!devices[who]->HasNetwork) continue;
      for (const auto& user : devices[who]->Online.Users.GetCachedLastOnlineUsers()) {
        const auto seen = static_cast<size_t>(std::ranges::find(ids, user.UserID) - ids.begin());
        const bool isThere = devices[seen]->HasNetwork || second[seen];
        EXPECT_EQ(user.IsOnline, isThere && !blocks[seen][who]) << Names[who] << " sees " << Names[seen];
      }
    }
  }

  void checkLists(size_t who, OnlineManager_core& online) {
    SCOPED_TRACE(Names[who]);
    const auto friends = friendsOf(online);
    for (size_t other = 0; other < People; ++other) {
      EXPECT_EQ(std::ranges::count(friends, std::string(Names[other]) + " Maximus"), befriends[who][other]);
      EXPECT_EQ(online.Users.IsUserBlocked(ids[other]), blocks[who][other]);
    }
    std::vector<std::string> heard;
    for (const auto& message : online.Chat.GetCachedGlobalChatHistory()) heard.push_back(message.Message);
    EXPECT_EQ(heard, said);
    EXPECT_EQ(!online.Notifications.GetAllPlayerNotifications().empty(), isInvited[who]);
  }

  std::mt19937 random{5};
  std::array<std::string, People> ids;
  std::array<Device*, People> second = {};
  // The expected state, which is compared with that of the devices.
  bool befriends[People][People] = {};
  bool blocks[People][People] = {};
  bool isInvited[People] = {};
  std::vector<std::string> said;
};

TEST_F(RestlessPeopleTest, AllDevicesAgree) {
  for (int round = 0; round < 10 && !HasFailure(); ++round) {
    SCOPED_TRACE(round);
    for (int i = 0; i < 15; ++i) {
      act();
      wait(1'000);
      wait(1'000);
      checkPresence();
    }
    for (size_t who = 0; who < People; ++who) comeBack(who);
    waitForLoops();
    for (size_t who = 0; who < People; ++who) {
      checkLists(who, devices[who]->Online);
      if (second[who]) checkLists(who, second[who]->Online);
    }
  }
}

}  // namespace

}  // namespace game::online::systems
