#include "game/online/service/moves/SavedGame.h"

#include <algorithm>

#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

using Keys = MultiplayerConsts_core;
using online::IndexedKey;

const Seat* findSeat(std::span<const Seat> seats, int32_t player) {
  const auto seat = std::ranges::find(seats, player, &Seat::PlayerInGameID);
  return seat == seats.end() ? nullptr : &*seat;
}

/// The people of a game in the order in which they will move.
std::vector<PlayerOrder> humansInMoveOrder(const ReadableGame& game, std::span<const Seat> seats) {
  return GetPlayersIdInMoveOrder(game, [&](int32_t player) {
    const Seat* const seat = findSeat(seats, player);
    return (seat ? seat->PlayerType : game.GetSystem<PlayersSystem>().GetPlayerType(player)) == PlayerType::Human;
  });
}

/// A player, or the partners of a team.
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

online::Dictionary PropertiesOfTurn(const ReadableGame& game, std::span<const Seat> seats, int64_t lastMoveTimestamp) {
  online::Dictionary values;
  const auto set = [&values](std::string_view key, online::Value value) {
    values[std::string(key)] = std::move(value);
  };
  set(Keys::GameEndedKey, game.GetSystem<GameDataSystem>().IsGameEnded());
  if (lastMoveTimestamp != 0) set(Keys::GameLastMoveTimestampKey, lastMoveTimestamp);

  // Nobody moves any more: who has won stands in the mover's place.
  if (game.GetSystem<GameDataSystem>().IsGameEnded()) {
    set(Keys::HumanActorsInOrder, 0);
    set(Keys::ActorNumberTurnKey, -1);
    set(Keys::ActorNickTurnKey, winnerOf(game, seats));
    return values;
  }
  const auto order = humansInMoveOrder(game, seats);
  const Seat* mover = findSeat(seats, game.GetCurrentPlayerId());
  if ((!mover || mover->IsAI()) && !order.empty()) mover = findSeat(seats, order.front().PlayerID);
  if (mover) {
    set(Keys::ActorNumberTurnKey, mover->ActorID);
    set(Keys::ActorNickTurnKey, mover->Nickname);
  }
  if (order.empty()) return values;
  set(Keys::HumanActorsInOrder, static_cast<int32_t>(order.size()));
  for (size_t i = 0; i < order.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    const Seat* const seat = findSeat(seats, order[i].PlayerID);
    set(IndexedKey(Keys::ActorNumberTurnKey, index), seat ? seat->ActorID : -1);
    set(IndexedKey(Keys::ActorNickTurnKey, index), seat ? seat->Nickname : "");
    set(IndexedKey(Keys::HumanActorsInOrder, index), order[i].Order);
  }
  return values;
}

online::Dictionary GetCustomPropertiesForSavedGameInRoom(const ReadableGame& game, std::span<const Seat> seats,
                                                         int64_t lastMoveTimestamp) {
  auto values = PropertiesOfTurn(game, seats, lastMoveTimestamp);
  const auto set = [&values](std::string_view key, online::Value value) {
    values[std::string(key)] = std::move(value);
  };
  set(Keys::LogSaveKey, online::Bytes{PackGame(game)});
  set(Keys::GameCurrentRoundNumberKey, game.GetSystem<TimelineSystem>().GetRoundNumber());
  set(Keys::ControllerActionExpectedKey, IsControllerActionExpected(game));
  set(Keys::AIActionExpectedKey, IsAIActionExpected(game));
  set(Keys::GameStartedKey, IsGameStarted(game));
  return values;
}

}  // namespace game
