#include "game/online/roomgame/GameProperties.h"

#include <algorithm>

#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

using Keys = TolvarineMultiplayerConsts;
using online::IndexedKey;

const Seat* findSeat(std::span<const Seat> seats, int32_t player) {
  const auto seat = std::ranges::find(seats, player, &Seat::PlayerInGameID);
  return seat == seats.end() ? nullptr : &*seat;
}

/// Returns the people of a game in the order in which they will move. The last ones are those whose present action is
/// made by another player (see IsTakenForHim).
std::vector<PlayerOrder> humansInMoveOrder(const ReadableGame& game, std::span<const Seat> seats) {
  const auto peopleWho = [&](bool isTaken) {
    return GetPlayersIdInMoveOrder(game, [&, isTaken](int32_t player) {
      const Seat* const seat = findSeat(seats, player);
      return seat && !seat->IsAI() && IsTakenForHim(game, player) == isTaken;
    });
  };
  auto order = peopleWho(false);
  for (auto later : peopleWho(true)) {
    later.Order = order.empty() ? 0 : order.back().Order + 1;
    order.push_back(later);
  }
  return order;
}

/// The name of the winner, or the names of the winning team.
std::string winnerOf(const ReadableGame& game, std::span<const Seat> seats) {
  const auto sides = RankSides(game);
  std::string names;
  for (const auto& player : sides.front().Players) {
    const Seat* const seat = findSeat(seats, player.PlayerID);
    if (seat) names += (names.empty() ? "" : " & ") + seat->Nickname;
  }
  return names;
}

}  // namespace

online::Dictionary PropertiesOfTurn(const ReadableGame& game, std::span<const Seat> seats, int64_t now) {
  online::Dictionary values;
  const auto set = [&values](std::string_view key, online::Value value) {
    values[std::string(key)] = std::move(value);
  };
  const bool isOver = game.GetSystem<GameDataSystem>().IsGameEnded();
  // The game counts as ended only when the players have sold all their goods, because these sales may decide who has
  // won.
  const bool isEnded = game.Expects<EndGameFlagE>(-1);
  set(Keys::GameStartedKey, IsGameStarted(game));
  set(Keys::GameEndedKey, isEnded);
  set(Keys::GameCurrentRoundNumberKey, game.GetSystem<TimelineSystem>().GetRoundNumber());
  set(Keys::ControllerActionExpectedKey, IsControllerActionExpected(game));
  set(Keys::AIActionExpectedKey, IsAIActionExpected(game));
  set(Keys::GameLastMoveTimestampKey, now);

  // No player has to move after the end of the game. The winner's name is written in his place.
  const auto order = isOver ? std::vector<PlayerOrder>() : humansInMoveOrder(game, seats);
  const Seat* const mover = order.empty() ? nullptr : findSeat(seats, order.front().PlayerID);
  set(Keys::ActorNumberTurnKey, mover ? mover->ActorID : -1);
  set(Keys::ActorNickTurnKey, mover ? mover->Nickname : isEnded ? winnerOf(game, seats) : "");
  set(Keys::HumanActorsInOrder, static_cast<int32_t>(order.size()));
  for (size_t i = 0; i < order.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    const Seat& seat = *findSeat(seats, order[i].PlayerID);
    set(IndexedKey(Keys::ActorNumberTurnKey, index), seat.ActorID);
    set(IndexedKey(Keys::ActorNickTurnKey, index), seat.Nickname);
    set(IndexedKey(Keys::HumanActorsInOrder, index), order[i].Order);
  }
  return values;
}

}  // namespace game
