#include "game/rules/model/GameModel.h"
#include "kit/online/stage/SystemsOnStage.h"
#include "kit/online/systems/tolvarine/GameRecords.h"
#include "tests/kit/online/systems/PlayingUser.h"

namespace game {

namespace {

using online::systems::PlayingUser;

/// One user's device. It plays a game over SystemsOnStage, as the scene of a running game does.
struct Scene {
  Scene(online::LocalServer& server, const std::string& name, uint32_t seed)
      : User(server, name, seed),
        Stage(User.Online),
        Screen({.GetCopy = [this] { return load(); },
                .Send = [this](const MoveInfo& move) { return Stage.SendPlayerTurnInfo(move); },
                .IsMaster = [this] { return Stage.IsLocalPlayerTemporaryOrNormalMasterClient(); },
                .Seats =
                    [this] {
                      return std::vector{Seat{.PlayerInGameID = Stage.GetLocalPlayerInGameId(), .IsLocal = true}};
                    }},
               seed) {}

  /// Loads the game, and listens to the moves of others from then on.
  void Open() {
    Screen.Open();
    moves = Stage.OnOtherPlayerMadeActions.Subscribe([this](const MoveInfo& move) { Screen.Show(move); });
  }

  std::unique_ptr<GameModel> load() {
    auto game = Stage.LoadGameModelFromServer();
    return std::unique_ptr<GameModel>(static_cast<GameModel*>(game.release()));
  }

  PlayingUser User;
  SystemsOnStage Stage;
  RoomScreen Screen;
  engine::Subscription moves;
};

TEST(SystemsOnStage, CarryAGameBetweenTwoScenes) {
  online::MatchServer server;
  Scene first(server, "A", 1);
  Scene second(server, "B", 2);
  const auto settle = [&] {
    for (int quiet = 0; quiet < 4;) {
      ++quiet;
      if (server.Serve()) quiet = 0;
      for (auto* scene : {&first, &second}) {
        scene->User.Online.Service();
        scene->Stage.Service();
      }
    }
  };
  for (auto* scene : {&first, &second}) scene->User.SignIn(true);
  settle();
  const auto settings = ModulesOf(0, MapName::Italy);
  online::systems::RoomCreationData room;
  room.displayName = "Harbour";
  room.maxPlayers = 2;
  first.User.Online.Lobby.RequestCreateRoom(
      room, online::systems::ToCustomData(
                RoomOptions{.MapName = MapName::Italy, .Rules = settings.RulesDataContainer->GetHashedValue()}));
  settle();
  second.User.Enter(first.Stage.GetCurrentRoomID());
  settle();
  first.User.Sit(PlayerColor::Red);
  settle();
  second.User.Sit(PlayerColor::Blue);
  settle();
  first.Open();
  // The second scene is opened later, when the first player has already moved.
  for (int i = 0; i < 20 && first.Screen.Play(); ++i) settle();
  second.Open();
  for (int i = 0; i < 60; ++i) {
    first.Screen.Play();
    settle();
    second.Screen.Play();
    settle();
  }
  EXPECT_GT(first.Screen.Moves + second.Screen.Moves, 20);
  EXPECT_EQ(first.Screen.Reloads + second.Screen.Reloads, 0);
  EXPECT_TRUE(first.Stage.IsPlayerWithGivenGameIdOnLine(second.Stage.GetLocalPlayerInGameId()));
  EXPECT_TRUE(second.Screen.Shows(*first.User.Online.Gameplay.Models().Game()));
  EXPECT_TRUE(first.Screen.Shows(*second.User.Online.Gameplay.Models().Game()));

  // A game that is loaded while its device still sends a move lacks this move. The device then receives it like the
  // moves of others.
  Scene& mover = first.Screen.Play() ? first : second;
  ASSERT_TRUE(&mover == &first || second.Screen.Play());
  int shown = 0;
  const auto moves = mover.Stage.OnOtherPlayerMadeActions.Subscribe([&](const MoveInfo&) { ++shown; });
  mover.Screen.Open();
  settle();
  EXPECT_EQ(shown, 1);
}

}  // namespace

}  // namespace game
