#include "tests/game/online/service/PlayingDevice.h"

#include "game/online/roomgame/MoveOrder.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

constexpr const char* Password = "password";

void answerAtOnce(const std::string& text, const std::function<void(std::optional<std::string>)>& answer) {
  answer(text);
}

}  // namespace

class PlayingDevice::FragileLine : public engine::Line {
public:
  FragileLine(std::unique_ptr<engine::Line> line, FragileLine*& owner) : line(std::move(line)), owner(owner) {
    owner = this;
  }
  ~FragileLine() override {
    if (owner == this) owner = nullptr;
  }

  void Break() { line.reset(); }
  State GetState() const override { return line ? line->GetState() : State::Closed; }
  void Send(std::string message) override {
    if (line) line->Send(std::move(message));
  }
  std::optional<std::string> Receive() override { return line ? line->Receive() : std::nullopt; }

private:
  std::unique_ptr<engine::Line> line;
  FragileLine*& owner;
};

PlayingDevice::PlayingDevice(online::LocalServer& server, std::string name, uint32_t seed)
    : Name(std::move(name)),
      Line([this, &server] { return std::make_unique<FragileLine>(server.Dial(), line); },
           [&server] { return server.Now(); }),
      Client(Line),
      Helper(Client, answerAtOnce, [&server] { return server.Now(); }),
      chance(seed),
      random(seed) {
  subscriptions.push_back(Client.OnStateChanged.Subscribe([this](auto, auto now) {
    if (now == online::ClientState::AtMaster) Client.JoinLobby();
    if (!Client.IsInRoom()) screen.reset();
  }));
  subscriptions.push_back(Client.OnReturned.Subscribe([this] { openScreen(); }));
  subscriptions.push_back(Helper.OnGameStarted.Subscribe([this] { openScreen(); }));
  subscriptions.push_back(Helper.OnJoined.Subscribe([this](const auto&) { openScreen(); }));
  subscriptions.push_back(Helper.OnCreateOrJoinToRoomFailed.Subscribe(
      [this](const std::string& message) { HasNoSeat |= message == "GameClosedKey"; }));
  auto& models = Helper.OnlineGameModelManager;
  subscriptions.push_back(Client.OnEvent.Subscribe([this, &models](const auto& step, const auto& event) {
    const auto* game = models.CurrentRoomLogicModel();
    const bool isMove = event.Code == static_cast<uint8_t>(online::RoomEventCode::MadeActions);
    if (isMove && game && OnMoveMade) OnMoveMade(step.Number, game->GetSystem<TimelineSystem>().GetDoneCount());
  }));
  subscriptions.push_back(models.OnOtherPlayerMadeActions.Subscribe([this](int32_t, const auto& move) { show(move); }));
  subscriptions.push_back(models.OnErrorDuringProceedingMoves.Subscribe([this] {
    ++Reloads;
    openScreen();
  }));
}

void PlayingDevice::SignIn(bool isNew) {
  const auto enter = [this](const online::Error& error, const online::SignedIn& in) {
    if (error.Code == online::Connection::NoConnection) return;  // He tries again.
    EXPECT_EQ(error.Message, "");
    Helper.SetLocalUser(in.Account.UserId, Name);
    Line.Ask(online::GetServiceToken{online::Service::Rooms},
             [this](const online::Error&, const std::string& token) { Client.Connect("1.0.0", Name, token); });
  };
  if (isNew) {
    Line.Ask(online::SignUp{Name, Name + "@example.com", Password, Name}, enter);
  } else {
    Line.Ask(online::SignIn{Name, Password}, enter);
  }
}

void PlayingDevice::Serve() {
  Line.Serve();
  Helper.Service();
}

void PlayingDevice::Cut() {
  if (line) line->Break();
}

/// As the scene does: from the room's copy, without whatever had not arrived there.
void PlayingDevice::openScreen() {
  planned.clear();
  screen.reset();
  const auto room = Helper.CurrentRoom();
  if (Client.State() != online::ClientState::InRoom || !room->IsGameStarted) return;
  Helper.OnlineGameModelManager.ReloadGameModel();
  screen = Helper.OnlineGameModelManager.GetCopy();
}

void PlayingDevice::show(const MoveInfo& move) {
  if (!screen) return;
  bool isShown = !move.Actions.empty() || TakeBackLastAction(*screen);
  for (const auto& action : screen->GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move).Actions) {
    isShown = isShown && screen->MakeMove(action) == ActionStatus::OK;
  }
  if (isShown) return;
  ++Reloads;
  openScreen();
}

bool PlayingDevice::HasEnded() const {
  return screen && screen->GetSystem<GameDataSystem>().IsGameEnded();
}

void PlayingDevice::ExpectScreenOfRoom() const {
  const auto* room = Helper.OnlineGameModelManager.CurrentRoomLogicModel();
  ASSERT_TRUE(room && screen) << Name;
  if (!planned.empty()) return;
  EXPECT_TRUE(ExpectTheSame(*screen, *room)) << Name;
}

bool PlayingDevice::answersFor(int32_t player) const {
  const auto& players = screen->GetSystem<PlayersSystem>();
  if (player == LogicConsts::ControllerActionPlayerID || players.IsPlayerAI(player)) return Client.IsMaster();
  for (const Seat& seat : Helper.Seats()) {
    if (seat.IsLocal && seat.PlayerInGameID == player) return true;
  }
  return false;
}

int32_t PlayingDevice::playerToMove() const {
  for (const Entity action : screen->World().Entities(engine::With<CurrentActionTag, PlayerID>())) {
    const int32_t player = screen->GetComponentData<PlayerID>(action).Value;
    if (answersFor(player) && !screen->HasComponent<EndGameFlagE>(action)) return player;
  }
  return -1;
}

std::vector<ActionInfo> PlayingDevice::plan(int32_t player) {
  const auto copy = screen->GetCopy();
  auto& game = static_cast<GameModel&>(*copy);
  const auto& timeline = game.GetSystem<TimelineSystem>();
  const int32_t begin = timeline.GetDoneCount();
  const auto isDone = [&game, player] {
    const Entity expected = game.GetExpected(player);
    return !expected || game.HasComponent<EndGameFlagE>(expected);
  };
  std::vector<ActionInfo> actions;
  for (int tries = 0; tries < 300 && actions.empty(); ++tries) {
    for (int refusals = 0; refusals < 60 && !isDone();) {
      const auto answer = chance.Answer(game);
      const bool isOwn = answer && answer->PlayerID == player;
      refusals = isOwn && game.MakeMove(*answer) == ActionStatus::OK ? 0 : refusals + 1;
    }
    const bool isPlanned = isDone();
    while (timeline.GetDoneCount() > begin) {
      const auto done = game.GetMoveInfoFromMoveEntity(game.GetLastDoneMoveEntity(-1)).value();
      if (isPlanned) actions.insert(actions.begin(), done);
      game.Revert(-1);
    }
  }
  return actions;
}

bool PlayingDevice::Play() {
  if (!screen || Client.State() != online::ClientState::InRoom) return false;
  const int32_t player = playerToMove();
  if (player == -1) return false;
  if (planned.empty() || planner != player) {
    planned = plan(player);
    planner = player;
  }
  if (planned.empty()) {
    // An AI player has no answer to what a person began.
    return screen->GetSystem<PlayersSystem>().IsPlayerAI(player) &&
           Helper.OnlineGameModelManager.SendPlayerTurnInfo({});
  }
  // Mostly all at once.
  const size_t count = random() % 4 ? planned.size() : 1 + random() % planned.size();
  std::vector<ActionInfo> now(planned.begin(), planned.begin() + static_cast<ptrdiff_t>(count));
  planned.erase(planned.begin(), planned.begin() + static_cast<ptrdiff_t>(count));
  return send(std::move(now));
}

bool PlayingDevice::send(std::vector<ActionInfo> actions) {
  MoveInfo move{std::move(actions), {}};
  move.Map = screen->GetSystem<CustomIDSystem>().GetMap(move);
  for (const auto& action : move.Actions) {
    if (screen->MakeMove(action) == ActionStatus::OK) continue;
    openScreen();
    return false;
  }
  ++Moves;
  return Helper.OnlineGameModelManager.SendPlayerTurnInfo(move);
}

}  // namespace game
