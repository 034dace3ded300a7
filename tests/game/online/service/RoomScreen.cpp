#include "tests/game/online/service/RoomScreen.h"

#include <algorithm>
#include <ranges>

#include "game/online/roomgame/MoveOrder.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

std::pair<int32_t, int32_t> ProgressOf(const ReadableGame& game, int32_t player) {
  const auto& timeline = game.GetSystem<TimelineSystem>();
  int32_t actions = 0;
  const auto done = timeline.GetDoneBuffer();
  for (const auto& [action] : std::ranges::subrange(done.begin(), done.end()) | std::views::reverse) {
    if (!game.HasComponent<PlayerID>(action) || game.GetComponentData<PlayerID>(action).Value != player) continue;
    if (game.HasComponent<ConfirmEndTurnA>(action)) break;
    ++actions;
  }
  return {timeline.GetPlayerTurnNumber(player), actions};
}

bool DoSeveralChoose(const ReadableGame& game) {
  const auto isAsked = [&game](int32_t player) {
    return game.GetExpected(player) && !IsTakenForHim(game, player) &&
           game.GetSystem<PlayersSystem>().GetPlayerType(player) == PlayerType::Human;
  };
  return game.GetCurrentTurnType() == TurnType::Parallel &&
         std::ranges::count_if(game.GetSystem<PlayersSystem>().GetPlayersIdsInOrder(), isAsked) > 1;
}

RoomScreen::RoomScreen(Room room, uint32_t seed) : room(std::move(room)), chance(seed), random(seed) {}

RoomScreen::~RoomScreen() = default;

void RoomScreen::Open() {
  planned.clear();
  screen = room.GetCopy();
}

void RoomScreen::Close() {
  planned.clear();
  screen.reset();
}

void RoomScreen::Show(const MoveInfo& move) {
  if (!screen) return;
  bool isShown = !move.Actions.empty() || TakeBackLastAction(*screen);
  for (const auto& action : screen->GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move).Actions) {
    isShown = isShown && screen->MakeMove(action) == ActionStatus::OK;
  }
  if (isShown) return;
  ++Reloads;
  Open();
}

bool RoomScreen::HasEnded() const {
  return screen && screen->Expects<EndGameFlagE>(-1);
}

bool RoomScreen::Shows(const ReadableGame& roomGame) const {
  return screen && (!planned.empty() || ExpectTheSame(*screen, roomGame));
}

bool RoomScreen::answersFor(int32_t player) const {
  const auto& players = screen->GetSystem<PlayersSystem>();
  const int32_t current = screen->GetCurrentPlayerId();
  if (IsTakenForHim(*screen, player)) return answersFor(current);
  if (player == LogicConsts::ControllerActionPlayerID || players.IsPlayerAI(player)) return room.IsMaster();
  for (const Seat& seat : room.Seats()) {
    if (seat.IsLocal && seat.PlayerInGameID == player) return true;
  }
  return false;
}

int32_t RoomScreen::playerToMove() const {
  for (const Entity action : screen->World().Entities(engine::With<CurrentActionTag, PlayerID>())) {
    const int32_t player = screen->GetComponentData<PlayerID>(action).Value;
    if (answersFor(player) && !screen->HasComponent<EndGameFlagE>(action)) return player;
  }
  return -1;
}

std::vector<ActionInfo> RoomScreen::plan(int32_t player) {
  const auto copy = screen->GetCopy();
  auto& game = static_cast<GameModel&>(*copy);
  const auto& timeline = game.GetSystem<TimelineSystem>();
  const int32_t begin = timeline.GetDoneCount();
  const auto isDone = [&game, player] {
    const Entity expected = game.GetExpected(player);
    return !expected || game.HasComponent<EndGameFlagE>(expected);
  };
  const bool isForAnother = IsTakenForHim(game, player);
  std::vector<ActionInfo> actions;
  for (int tries = 0; tries < 300 && actions.empty(); ++tries) {
    for (int refusals = 0; refusals < 60 && !isDone();) {
      auto answer = chance.Answer(game);
      // A player who acts for another one should take everything for which the other one has room. So he doesn't
      // decline at first.
      const bool isDeclined = isForAnother && refusals < 30 && answer && answer->Skipped;
      const bool isOwn = answer && answer->PlayerID == player && !isDeclined;
      if (isOwn) answer->AutomaticAction = isForAnother;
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

bool RoomScreen::Play() {
  if (!screen) return false;
  const int32_t player = playerToMove();
  if (player == -1) return false;
  if (planned.empty() || planner != player) {
    planned = plan(player);
    planner = player;
  }
  if (planned.empty()) {
    // An AI player that has taken over from a person may have no legal move. An empty move undoes the person's last
    // action.
    return screen->GetSystem<PlayersSystem>().IsPlayerAI(player) && room.Send({});
  }
  // Actions of the game itself are sent one by one, those of an AI player's turn all together. Those of a person's turn
  // are usually sent together, sometimes in parts.
  const bool isByItself = player == LogicConsts::ControllerActionPlayerID;
  const bool isWhole = screen->GetSystem<PlayersSystem>().IsPlayerAI(player) || random() % 4 != 0;
  const size_t count = isByItself ? 1 : isWhole ? planned.size() : 1 + random() % planned.size();
  std::vector<ActionInfo> now(planned.begin(), planned.begin() + static_cast<ptrdiff_t>(count));
  planned.erase(planned.begin(), planned.begin() + static_cast<ptrdiff_t>(count));
  return send(std::move(now));
}

bool RoomScreen::send(std::vector<ActionInfo> actions) {
  MoveInfo move{std::move(actions), {}};
  move.Map = screen->GetSystem<CustomIDSystem>().GetMap(move);
  for (const auto& action : move.Actions) {
    if (screen->MakeMove(action) == ActionStatus::OK) continue;
    Open();
    return false;
  }
  ++Moves;
  if (!room.Send(move)) return false;
  for (const Seat& seat : room.Seats()) {
    const bool isOwn = seat.IsLocal && !seat.IsAI() && seat.PlayerInGameID == planner;
    if (isOwn) Confirmed = ProgressOf(*screen, planner);
  }
  return true;
}

}  // namespace game
