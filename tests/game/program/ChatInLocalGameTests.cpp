#include "game/gameplay/controller/GameplayController.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/scene/GameChat.h"
#include "tests/game/program/RobotsService.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/maps/RandomPlayer.h"
#include "tests/game/scene/GameSceneTest.h"

namespace game {

namespace {

/// A user who has a game over days with a friend, and plays a local game meanwhile.
struct ChatInLocalGame : RobotsService, GameSceneTest {
  ChatInLocalGame() : GameSceneTest([this](engine::Templates& templates) { AddOnlinePlay(templates); }) {
    frames = scene.During(engine::Phase::Input).Subscribe([this] {
      Server.Wait(static_cast<int64_t>(scene.GetClock().Delta() * 1000));
      Server.Serve();
      for (const auto& device : Others) device->Serve();
    });
  }
  ~ChatInLocalGame() override { Others.clear(); }

  PlayingDevice& startOnlineGame() {
    auto& there = *Others.emplace_back(std::make_unique<PlayingDevice>(Server, "B", 1));
    EXPECT_TRUE(Service.Account.SignUp({"A", "a@example.com", "caduceus", "A"}));
    there.SignIn(true);
    wait(2);
    EXPECT_TRUE(
        Service.Rooms.CreateRoom({.DisplayName = "Harbour", .MaxPlayers = 2, .Options = {.MapName = MapName::Italy}}));
    wait(2);
    EXPECT_TRUE(there.Helper.JoinToRoom(Service.Rooms.CurrentRoom()->RoomName, ""));
    wait(2);
    for (IRooms* rooms : {static_cast<IRooms*>(&Service.Rooms), static_cast<IRooms*>(&there.Helper)}) {
      EXPECT_TRUE(rooms->TakeColor(GetUntakenPlayerColorsList(rooms->Seats()).front(), -1));
      wait(1);
      EXPECT_TRUE(rooms->SetReady(true));
      wait(1);
    }
    load();
    return there;
  }
  void openLocalGame() {
    SceneLoader_core::Instance().LoadAutosavedGame();
    load();
  }
  void leaveGame() {
    scene.Find<GameplayController>()->ExitToMenu();
    load();
  }
  /// Follows the latest notification with a button into its room.
  void followNews() {
    auto& window = *scene.Find<GameChat>()->ChatAndNotificationsWindow;
    window.SwitchToState(ChatAndNotificationsWindowState::NOTIFICATIONS);
    wait(0.5);
    auto* button = window.NotificationsMessagesView->LatestButton();
    ASSERT_TRUE(button);
    clickOn(button->GetNode());
    load();
  }
  static std::pair<int32_t, std::string> progress() {
    return {model().GetSystem<TimelineSystem>().GetDoneCount(), model().GetExpectedDebugString()};
  }

  engine::Subscription frames;
};

TEST_F(ChatInLocalGame, LeadsToAFriendsMoveAndTheLocalGameGoesOnWhereItWas) {
  auto& there = startOnlineGame();
  ASSERT_EQ(model().GameNetworkMode(), GameNetworkMode::Online);
  leaveGame();
  const auto played = GameOnBoard(NewGame(4));
  RandomPlayer(1).PlayUntil(*played, [](const ReadableGame& game) {
    return game.GetSystem<TimelineSystem>().GetRoundNumber() > 2 && game.Expects<SelectCardFromHandE>(0);
  });
  SavedGamesManager::Instance().SaveLocalGameModelOnFreeSlot(*played);
  openLocalGame();
  wait(20);
  const auto before = progress();
  const auto& popUps = scene.Find<GameChat>()->PopUpNotificationsPanel->GetNode();
  for (int second = 0; second < 60 && popUps.Children().empty(); ++second) {
    there.Play();
    wait(1);
  }
  EXPECT_FALSE(popUps.Children().empty()) << "it is his turn there";
  followNews();
  ASSERT_EQ(model().GameNetworkMode(), GameNetworkMode::Online);
  leaveGame();
  openLocalGame();
  ASSERT_TRUE(scene.Find<GameplayController>()->ProceedingReplay()) << "the last moves are shown first";
  followNews();
  leaveGame();
  openLocalGame();
  wait(20);
  EXPECT_EQ(progress(), before);
}

TEST_F(ChatInLocalGame, ChangesNothingOnTheScreenWithoutAConnection) {
  const auto hintWidth = [this] { return engine::Rectangle::Of(*scene.Find<GameChat>()->HintBar).Width(); };
  open(NewGame(2, MapName::Italy));
  const float whole = hintWidth();
  EXPECT_TRUE(Service.Account.SignUp({"A", "a@example.com", "caduceus", "A"}));
  wait(2);
  EXPECT_LT(hintWidth(), whole);
  Server.CutAll();
  wait(1);
  EXPECT_TRUE(scene.Find<GameChat>()->PopUpNotificationsPanel->GetNode().Children().empty());
  Service.Account.Disconnect();
  wait(1);
  EXPECT_EQ(hintWidth(), whole);
}

}  // namespace

}  // namespace game
