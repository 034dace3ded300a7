#include "game/online/roomgame/RoomGame.h"

#include <algorithm>
#include <ranges>

#include "game/foundation/JsonDictionary.h"
#include "game/foundation/StringZipper_core.h"
#include "game/online/roomgame/MoveOrder.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/GainPlan.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/maps/Board.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

namespace {

/// The highest size of an unpacked game that is accepted, in bytes. Real games have a tenth of this size.
constexpr size_t LargestGame = 16'000'000;

const ChangePlayerTypeA* conversionIn(const ActionInfo& action) {
  if (action.ComponentDataList.empty() || !action.ComponentDataList.front().Is<ChangePlayerTypeA>()) return nullptr;
  return static_cast<const ChangePlayerTypeA*>(action.ComponentDataList.front().Data());
}

/// Makes an action that gives another player coins or goods. Refuses an answer that takes too little for this player.
/// He has to get all coins, the goods that he takes in any case, and as many of the other goods as he has room for.
ActionStatus takeForAnother(GameModel& game, const ActionInfo& action) {
  const Entity expected = game.GetExpected(action.PlayerID);
  if (action.Skipped && game.HasComponent<GainCoinsE>(expected)) return ActionStatus::ThisActionCantBeSkipped;
  const auto& storehouses = game.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(action.PlayerID);
  const GoodsArray before = storehouses.GetGoodsAsArray(storehouse);
  const auto goods = game.GetSystem<GainGoodSystem>().GetGoodsListFromExpected(expected);
  const GoodsArray offer = StorehouseSystem::GetCostArray(goods);
  const GoodsArray due = StorehouseSystem::GetCostArray(PlanGain(game, action.PlayerID, goods).Taken);
  const auto status = game.MakeMove(action);
  if (status != ActionStatus::OK) return status;

  const GoodsArray after = storehouses.GetGoodsAsArray(storehouse);
  for (size_t good = 0; good < offer.size(); ++good) {
    GoodsArray oneMore{};
    oneMore[good] = 1;
    const int32_t taken = after[good] - before[good];
    if (taken < due[good]) return ActionStatus::NotEnoughGoodsChoosen;
    if (taken < offer[good] && storehouses.CanStorehouseContainsAdditionalGoods(storehouse, oneMore)) {
      return ActionStatus::NotEnoughGoodsChoosen;
    }
  }
  return ActionStatus::OK;
}

/// Whether an AI player has taken this player's seat since the player made the last action of the game.
bool hasTakenOver(const ReadableGame& game, int32_t player) {
  bool isConverted = false;
  for (const Entity done : game.GetSystem<TimelineSystem>().GetDoneList() | std::views::reverse) {
    if (!game.HasComponent<ChangePlayerTypeA>(done)) {
      return isConverted && game.GetComponentData<PlayerID>(done).Value == player;
    }
    isConverted |= game.GetComponentData<ChangePlayerTypeA>(done).PlayerIdToChange == player;
  }
  return false;
}

ActionStatus makeAction(GameModel& game, std::span<const Seat> seats, const ReceivedMove& received,
                        const ActionInfo& action) {
  if (const auto* conversion = conversionIn(action)) {
    // A person may be turned into an AI player only if the room's seats already name an AI player there. Only the
    // server writes that.
    const auto seat = std::ranges::find(seats, conversion->PlayerIdToChange, &Seat::PlayerInGameID);
    const bool isAllowed = seat != seats.end() && seat->IsAI() && conversion->TargetType != PlayerType::Human;
    return isAllowed ? game.MakeMove(action) : ActionStatus::ThisPlayerCantDoMoveNow;
  }
  const bool isHuman = action.PlayerID != LogicConsts::ControllerActionPlayerID &&
                       game.GetSystem<PlayersSystem>().GetPlayerType(action.PlayerID) == PlayerType::Human;
  if (isHuman ? received.Sender == action.PlayerID : received.SenderIsMaster) return game.MakeMove(action);
  const bool mayHelp = received.SenderIsMaster || received.Sender == game.GetCurrentPlayerId();
  const bool isParallel = game.GetCurrentTurnType() == TurnType::Parallel;
  if (!mayHelp || !isParallel || !IsParallelActionAutomatic(game, game.GetExpected(action.PlayerID))) {
    return ActionStatus::ThisPlayerCantDoMoveNow;
  }
  return takeForAnother(game, action);
}

/// The order in which players have to act, without those whose action is made by another player.
std::vector<PlayerOrder> orderOfDecisions(const ReadableGame& game) {
  return GetPlayersIdInMoveOrder(game, [&game](int32_t player) { return !IsTakenForHim(game, player); });
}

}  // namespace

std::string PackGame(const ReadableGame& game) {
  return StringZipper_core::Zip(FromDictionaryToJson(game.toDict()));
}

std::unique_ptr<GameModel> UnpackGame(std::string_view packed) {
  try {
    return ReadGame(StringZipper_core::Unzip(packed, LargestGame));
  } catch (const RoomGameError&) {
    throw;
  } catch (const std::exception& error) {
    throw RoomGameError(error.what());
  }
}

std::unique_ptr<GameModel> ReadGame(std::string_view text) {
  try {
    auto game = std::make_unique<GameModel>(FromJsonToDictionary(text));
    if (!game->IsGameInitlialized()) throw RoomGameError("the room's game has no board");
    // Games that weren't made for online play are refused. Otherwise, the client would play and save such a game as one
    // for a single device.
    if (game->GameNetworkMode() != GameNetworkMode::Online) throw RoomGameError("the room's game is none for a room");
    LoadBoard(*game, ReadBoard(game->MapName()));
    game->GetSystem<TimelineTruncateSystem>().TruncateTimelineIfNeeded();
    return game;
  } catch (const RoomGameError&) {
    throw;
  } catch (const std::exception& error) {
    throw RoomGameError(error.what());
  }
}

bool IsParallelActionAutomatic(const ReadableGame& game, Entity expected) {
  if (game.HasComponent<GainCoinsE>(expected)) return game.HasComponent<CoinsFromTradingPostTag>(expected);
  return IsGainGoodsAutomatic(game, expected);
}

bool IsTakenForHim(const ReadableGame& game, int32_t playerId) {
  return game.GetCurrentTurnType() == TurnType::Parallel && game.GetCurrentPlayerId() != playerId &&
         IsParallelActionAutomatic(game, game.GetExpected(playerId));
}

int32_t GetCurrentHumanPlayerId(const ReadableGame& game) {
  const auto order = orderOfDecisions(game);
  const bool isHuman =
      !order.empty() && game.GetSystem<PlayersSystem>().GetPlayerType(order.front().PlayerID) == PlayerType::Human;
  return isHuman ? order.front().PlayerID : -1;
}

std::vector<int32_t> GetCurrentHumanPlayerIds(const ReadableGame& game) {
  std::vector<int32_t> people;
  for (const auto& [player, place] : orderOfDecisions(game)) {
    const bool isHuman = game.GetSystem<PlayersSystem>().GetPlayerType(player) == PlayerType::Human;
    if (place == 0 && isHuman) people.push_back(player);
  }
  return people;
}

int32_t CountDecisionsSince(const ReadableGame& game, int32_t playerId, int32_t doneCount) {
  const auto& timeline = game.GetSystem<TimelineSystem>();
  const auto done = timeline.GetDoneList();
  const auto news = done | std::views::reverse | std::views::take(std::max(timeline.GetDoneCount() - doneCount, 0));
  return static_cast<int32_t>(std::ranges::count_if(news, [&game, playerId](Entity action) {
    return game.GetComponentData<PlayerID>(action).Value == playerId && !game.HasComponent<AutomaticActionTag>(action);
  }));
}

ActionStatus MakeReceivedMove(GameModel& game, std::span<const Seat> seats, const ReceivedMove& received) {
  const auto& timeline = game.GetSystem<TimelineSystem>();
  if (received.Move.Actions.empty()) {
    const bool isStuck = received.SenderIsMaster && hasTakenOver(game, game.GetExpectedPlayerId());
    return isStuck && TakeBackLastAction(game) ? ActionStatus::OK : ActionStatus::ThisPlayerCantDoMoveNow;
  }
  const int32_t given = game.GetSystem<CustomIDSystem>().GetCustomIDCounter();
  const auto isThere = [given](const EntityCustomIDPair& pair) { return pair.CustomID >= 0 && pair.CustomID < given; };
  if (!std::ranges::all_of(received.Move.Map, isThere)) return ActionStatus::EntityDoesNotExist;
  const int32_t before = timeline.GetDoneCount();
  const MoveInfo move = game.GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(received.Move);
  for (const ActionInfo& action : move.Actions) {
    const auto status = makeAction(game, seats, received, action);
    if (status == ActionStatus::OK) continue;
    while (timeline.GetDoneCount() > before && game.Revert(-1)) {
    }
    return status;
  }
  return ActionStatus::OK;
}

MoveInfo GetMoveInfoForConvertingPlayerType(int32_t playerId) {
  ActionInfo action(LogicConsts::ControllerActionPlayerID);
  action.CantUndo = true;
  action.ComponentDataList = {engine::Record::Of(ChangePlayerTypeA{playerId, PlayerType::AIHard})};
  return {{action}, {}};
}

bool ConvertsPlayer(const MoveInfo& move) {
  return std::ranges::any_of(move.Actions, conversionIn);
}

bool TakeBackLastAction(GameModel& game) {
  std::vector<ActionInfo> conversions;
  auto last = game.GetMoveInfoFromMoveEntity(game.GetLastDoneMoveEntity(-1));
  while (last && conversionIn(*last) && game.Revert(-1)) {
    conversions.push_back(*last);
    last = game.GetMoveInfoFromMoveEntity(game.GetLastDoneMoveEntity(-1));
  }
  const bool isTakenBack = last && game.Revert(-1);
  for (auto action = conversions.rbegin(); action != conversions.rend(); ++action) game.MakeMove(*action);
  return isTakenBack;
}

}  // namespace game
