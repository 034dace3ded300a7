#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/online/service/PlayingDevice.h"
#include "tests/game/program/RobotsService.h"
#include "tests/game/scene/Robot.h"

namespace game {

namespace {

/// A robot that presses random controls in the menus, in rooms and in their games. Other players, who act at random,
/// join him.
struct OnlineRobot : RobotsService, Robot {
  OnlineRobot() : Robot([this](engine::Templates& templates) { AddOnlinePlay(templates); }) {
    frames = scene.During(engine::Phase::Input).Subscribe([this] { runWorld(); });
    EXPECT_TRUE(Service.Account.SignUp({"R", "r@example.com", "caduceus", "R"}));
    wait(1);
  }
  ~OnlineRobot() override { Others.clear(); }

  void AddOther() {
    auto& device = *Others.emplace_back(
        std::make_unique<PlayingDevice>(Server, std::string(1, static_cast<char>('A' + known)), random()));
    device.SignIn(true);
    ++known;
  }

  void runWorld() {
    Server.Wait(static_cast<int64_t>(scene.GetClock().Delta() * 1000));
    Server.Serve();
    for (const auto& device : Others) {
      device->Serve();
      if (random() % 4 == 0) act(*device);
    }
  }

  /// Lets another player do his next step: sign in, join a room, get ready, or play.
  void act(PlayingDevice& device) {
    auto& rooms = device.Helper;
    if (device.Client.State() == online::ClientState::Disconnected) return device.SignIn(false);
    if (device.IsPlaying()) {
      if (device.HasEnded() && random() % 20 == 0) rooms.LeaveRoom(true);
      device.Play();
    } else if (rooms.IsInRoom()) {
      getReady(rooms);
    } else if (rooms.IsAbleToJoinRoom() && random() % 20 == 0) {
      const auto lists = rooms.Lists();
      const auto& list = lists.Saved.empty() ? lists.Open : lists.Saved;
      if (!list.empty()) rooms.JoinToRoom(list[random() % list.size()].RoomName, "");
    }
  }

  static void getReady(IRooms& rooms) {
    const auto seats = rooms.Seats();
    const auto own = std::ranges::find_if(seats, [](const Seat& seat) { return seat.IsLocal && !seat.IsAI(); });
    if (own == seats.end() || own->Ready) return;
    const auto free = GetUntakenPlayerColorsList(seats);
    const bool hasColor = own->PlayerColor != PlayerColor::Invalid;
    if (hasColor || free.empty()) {
      rooms.SetReady(true);
    } else {
      rooms.TakeColor(free.front(), -1);
    }
  }

  size_t weightOf(const engine::Control& control) override {
    const std::string& name = control.GetNode().Name;
    const auto above = [&](std::string_view node) {
      const engine::Node* it = &control.GetNode();
      while (it && it->Name != node) it = it->Parent();
      return it != nullptr;
    };
    if (above("MainMenu")) return name == "Lobby" ? 100 : random() % 30 == 0;
    const bool isGoingOn = name == "Confirm" || name == "Create" || name == "Join";
    if (above("Menu") && !Model()) return isGoingOn ? 20 : random() % 4 == 0;
    return Robot::weightOf(control);
  }

  std::string where() const {
    std::string text;
    if (const auto* popUp = PopUpWindow::GetFirstActivePopupInstance()) text += "pop-up " + popUp->GetNode().Name + " ";
    if (const auto* game = Model()) {
      return text + fmt::format("{} round {} {}", NameOf(game->MapName()),
                                game->GetSystem<TimelineSystem>().GetRoundNumber(), game->GetExpectedDebugString());
    }
    return text + "menu " + openWindow() + (Service.Rooms.IsInRoom() ? "in a room" : "");
  }

  engine::Subscription frames;
  int known = 0;
};

/// Lets the robot press random controls. For a longer trial: ROBOT_SEED=7 ROBOT_ACTIONS=5000 ROBOT_FAULTS=5
/// game_program_tests
TEST_F(OnlineRobot, PlaysOnWhateverItPresses) {
  engine::LogCapture log;
  random.seed(setting("ROBOT_SEED", 100));
  const uint32_t actions = setting("ROBOT_ACTIONS", 300);
  const uint32_t faults = setting("ROBOT_FAULTS", 5);
  AddOther();
  AddOther();
  // The accounts have to exist before the first fault.
  wait(1);
  std::string last;
  for (uint32_t action = 0; action < actions; ++action) {
    if (random() % 1'000 < faults) Break(random);
    if (!Service.Account.IsConnected() && random() % 20 == 0) Service.Account.SignIn("R", "caduceus");
    if (random() % 40 == 0) {
      toy();
    } else {
      Press();
    }
    const std::string now = where();
    if (actions > 1000 && now != last) fmt::print("{} {}\n", action, now);
    last = now;
    ASSERT_THAT(log.Errors(), testing::IsEmpty()) << "after " << action << " presses: " << now;
  }
}

}  // namespace

}  // namespace game
