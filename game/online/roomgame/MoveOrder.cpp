#include "game/online/roomgame/MoveOrder.h"

#include <algorithm>

#include "game/foundation/Enums.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

int32_t ownerOf(const ReadableGame& game, Entity action) {
  return game.HasComponent<PlayerID>(action) ? game.GetComponentData<PlayerID>(action).Value : -1;
}

/// Finds each player's place in the order of moves. Call Parallel or Series for each expected action, and then Finish.
class Groups {
public:
  Groups(int32_t players, const std::function<bool(int32_t)>& filter) : groups(players, players), filter(filter) {}

  void Parallel(int32_t player) {
    if (!isLater(player)) return;
    groups[player] = running;
    lastWasParallel = true;
  }

  void Series(int32_t player) {
    if (std::exchange(lastWasParallel, false)) ++running;
    if (isLater(player)) groups[player] = running++;
  }

  /// Returns the places of all players, sorted. Players without an expected action follow one by one, in the order of
  /// their turns.
  std::vector<PlayerOrder> Finish(const std::vector<int32_t>& turns) {
    const auto players = static_cast<int32_t>(groups.size());
    if (lastWasParallel) ++running;
    for (const int32_t player : turns) {
      if (groups[player] == players && filter(player)) groups[player] = running++;
    }
    std::vector<PlayerOrder> order;
    for (int32_t player = 0; player < players; ++player) {
      if (filter(player)) order.push_back({player, groups[player]});
    }
    std::ranges::stable_sort(order, {}, &PlayerOrder::Order);
    return order;
  }

private:
  bool isLater(int32_t player) const {
    return player >= 0 && player < std::ssize(groups) && groups[player] > running && filter(player);
  }

  std::vector<int32_t> groups;
  const std::function<bool(int32_t)>& filter;
  int32_t running = 0;
  bool lastWasParallel = false;
};

/// The players' ids in the order of turns, beginning with the current player.
std::vector<int32_t> turnsFromNow(const ReadableGame& game) {
  auto turns = game.GetSystem<PlayersSystem>().GetPlayersIdsInOrder();
  const auto current = std::ranges::find(turns, game.GetCurrentPlayerId());
  if (current != turns.end()) std::ranges::rotate(turns, current);
  return turns;
}

}  // namespace

std::vector<PlayerOrder> GetPlayersIdInMoveOrder(const ReadableGame& game,
                                                 const std::function<bool(int32_t playerId)>& filter) {
  Groups groups(game.GetSystem<PlayersSystem>().GetPlayersCount(), filter);
  bool isParallel = game.GetCurrentTurnType() == TurnType::Parallel;
  for (const Entity action : game.GetSystem<TimelineSystem>().GetExpectedList()) {
    const int32_t player = ownerOf(game, action);
    if (game.HasComponent<SwitchParallelTurnsE>(action)) {
      const auto next = game.GetComponentData<SwitchParallelTurnsE>(action).TurnTypeToSwitchTo;
      // The action that begins a parallel turn is made by one player alone.
      if (!isParallel) groups.Series(player);
      isParallel = next == TurnType::Parallel || (isParallel && next != TurnType::Series);
    }
    if (isParallel) {
      groups.Parallel(player);
    } else {
      groups.Series(player);
    }
  }
  return groups.Finish(turnsFromNow(game));
}

bool IsGameStarted(const ReadableGame& game) {
  return game.GetSystem<GameDataSystem>().IsGameEnded() || game.GetExpected(-1);
}

bool IsAIActionExpected(const ReadableGame& game) {
  const auto order = GetPlayersIdInMoveOrder(game, [](int32_t) { return true; });
  const auto& players = game.GetSystem<PlayersSystem>();
  // An AI player whose turn it is also makes the actions by which other players gain goods or coins.
  if (players.IsPlayerAI(game.GetCurrentPlayerId()) && IsTakenForHim(game, game.GetExpectedPlayerId())) return true;
  return std::ranges::any_of(order, [&players](const PlayerOrder& next) {
    return next.Order == 0 && players.GetPlayerType(next.PlayerID) != PlayerType::Human;
  });
}

bool IsControllerActionExpected(const ReadableGame& game) {
  const auto expected = game.GetSystem<TimelineSystem>().GetExpectedList();
  if (game.GetCurrentTurnType() != TurnType::Parallel) {
    return !expected.empty() && ownerOf(game, expected.front()) == LogicConsts::ControllerActionPlayerID;
  }
  for (const Entity action : expected) {
    if (ownerOf(game, action) == LogicConsts::ControllerActionPlayerID) return true;
    if (ownerOf(game, action) != -1 && game.HasComponent<SwitchParallelTurnsE>(action)) return false;
  }
  return false;
}

bool ExpectTheSame(const ReadableGame& first, const ReadableGame& second) {
  return std::ranges::equal(
      first.GetSystem<TimelineSystem>().GetExpectedList(), second.GetSystem<TimelineSystem>().GetExpectedList(), {},
      [&](Entity action) { return first.GetExpectedComponentType(action); },
      [&](Entity action) { return second.GetExpectedComponentType(action); });
}

}  // namespace game
