/*
 * Translates the plan's colonist moves, building sites and new colonists from the search's place
 * numbers into entities of the rules. Moving works on colonistMoves, a copy of the plan that
 * moveColonist updates as colonists get part of the way, while building and the other answers read
 * the plan itself. Where coins or goods run short or the plan leaves something open, houses are
 * dropped, other cities tried or the action skipped.
 */
#include <algorithm>

#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"

// How AIVertexToLogicMoveConverter answers the rules when they ask about colonists and houses.

namespace game::ai {

Entity AIVertexToLogicMoveConverter::GetEntity(int32_t place) const {
  const int32_t id = AIConst::IsLine(place) ? board.lines.at(place).externalID : board.City(place).externalID;
  return turn.Model.GetSystem<CustomIDSystem>().GetEntityForCustomID(id);
}

const std::vector<AiColonistHelperMoveInfo>& AIVertexToLogicMoveConverter::GetArchitectMoveInfo() const {
  // Has to be static, because the method returns a reference to it. Without details the callers
  // thus see an empty list, which ends in a skip or in their own substitute.
  static const std::vector<AiColonistHelperMoveInfo> none;
  const auto* const architect = details<AIArchitektMoveInfo>();
  return architect ? architect->aiColonistHelperMoveInfos : none;
}

ActionStatus AIVertexToLogicMoveConverter::AddMoveColonists() {
  // The forum tile Julius gives a second round of moves, in which the colonists make the moves that were left over from
  // the first round.
  if (colonistMoves.empty() || movesOfMarket != isFishMarketMove()) {
    movesOfMarket = isFishMarketMove();
    colonistMoves = GetArchitectMoveInfo();
    // Colonists on land cross the sea on own ships, so they move before the ships leave their lines.
    std::ranges::stable_sort(colonistMoves, {}, &AiColonistHelperMoveInfo::type);
  }
  int32_t points =
      turn.Model.GetSystem<TriggerMoveColonistsSystem>().GetMaxPossibleMovesCountFromLastAction(turn.PlayerId);
  ActionStatus status = ActionStatus::OK;
  for (AiColonistHelperMoveInfo& colonistMove : colonistMoves) {
    if (points <= 0 || !turn.Expects<MoveColonistsE>()) break;
    // A colonist that has arrived has equal ends, since moveColonist writes back where it stopped.
    // That is why a second round passes it over.
    if (colonistMove.moveFrom != colonistMove.moveTo) status = moveColonist(colonistMove, points);
    if (status != ActionStatus::OK) return status;
  }
  return turn.Expects<MoveColonistsE>() ? turn.Skip() : status;
}

// Walks the planned path as far as `points` allows and ends on the last place where the colonist
// may rest. The stop is written to colonistMove, so that a later round goes on from there. If no
// such place is in reach, nothing is played and OK is returned.
ActionStatus AIVertexToLogicMoveConverter::moveColonist(AiColonistHelperMoveInfo& colonistMove, int32_t& points) {
  std::vector<int32_t> path;
  const auto addWay = [&](int32_t from, int32_t to) {
    const AIPaths::Path way = board.GetPath(from, to, colonistMove.type);
    // The second leg begins where the first ends, so its first place is dropped: 4-7-9 and 9-12
    // give 4-7-9-12.
    path.insert(path.end(), way.begin() + (path.empty() || way.empty() ? 0 : 1), way.end());
  };
  const int32_t middle = colonistMove.moveMITM;
  addWay(colonistMove.moveFrom, middle == -1 ? colonistMove.moveTo : middle);
  if (middle != -1) addWay(middle, colonistMove.moveTo);

  const auto& lines = turn.Model.GetSystem<LinesSystem>();
  const auto& holders = turn.Model.GetSystem<ColonistHolderSystem>();
  const ColonistType kind =
      colonistMove.type == AiColonistType::Land ? ColonistType::LandColonist : ColonistType::SeaColonist;
  auto* const forum = turn.Model.ForumTilesSystem();
  const bool passesFreely = forum && forum->HasPlayerTile(turn.PlayerId, ForumTileType::CursusArcadius);
  std::vector<MoveData> steps;
  size_t lastRest = 0;
  int32_t cost = 0;
  int32_t costToRest = 0;
  for (size_t i = 0; i < path.size(); ++i) {
    const Entity place = GetEntity(path[i]);
    steps.push_back({place});
    if (i == 0) continue;
    const bool isLast = i + 1 == path.size();
    // The start is free. With CursusArcadius, an occupied line costs nothing unless it is the last
    // of the path. For a start and three lines, of which the second is occupied, the cost grows as
    // 1, 1, 2 with the tile and as 1, 2, 3 without it.
    if (isLast || !passesFreely || !lines.HasLineAnyColonist(place)) ++cost;
    if (cost > points) break;
    const AILine& line = board.lines[path[i]];
    const bool isFree = line.canHoldMultipleColonists || holders.GetColonistsCount(place, kind, -1) == 0;
    if (!line.CanEndHere() || !isFree) continue;
    lastRest = i;
    costToRest = cost;
  }
  if (lastRest == 0) return ActionStatus::OK;
  steps.resize(lastRest + 1);
  // Only the way to the resting place is paid. With 3 points and the last rest at cost 2, 1 point
  // is left for the next colonist, however far the loop looked ahead.
  points -= costToRest;
  colonistMove.moveFrom = path[lastRest];
  if (std::find(path.begin(), path.begin() + static_cast<ptrdiff_t>(lastRest) + 1, middle) !=
      path.begin() + static_cast<ptrdiff_t>(lastRest) + 1) {
    // The detour is behind the colonist, and without this the next round would lead back to it.
    colonistMove.moveMITM = -1;
  }

  ActionInfo answer(turn.PlayerId);
  answer.ComponentDataList.push_back(engine::Record::Of(MoveColonistsA{kind}));
  answer.BufferElementDataList.emplace_back();
  for (const MoveData& step : steps) answer.BufferElementDataList.back().push_back(engine::Record::Of(step));
  return turn.Play(answer);
}

ActionStatus AIVertexToLogicMoveConverter::AddBuildHouses() {
  for (const ForumTileType tile : {ForumTileType::Mamercus, ForumTileType::Mamilius, ForumTileType::Marcus}) {
    if (isTileUsedNow(tile)) PlayForumTile(tile);
  }
  if (!playedAdventus && isTileUsedNow(ForumTileType::AdventusArcadius)) {
    // Set before the attempt, so that a refused tile isn't tried again when the rules ask for
    // houses once more.
    playedAdventus = true;
    if (PlayAdventusArcadius() == ActionStatus::OK) return ActionStatus::OK;
  }
  std::vector<BuildHousesA> houses;
  for (const AiColonistHelperMoveInfo& colonistMove : GetArchitectMoveInfo()) {
    for (const int32_t place : colonistMove.cityToBuild) {
      const AICity& city = board.City(place);
      if (!city.isTradingPost && !city.isRomanCastle) houses.push_back({GetEntity(place)});
    }
  }
  ActionStatus status = turn.AnswerWithList(houses);
  // The forum tile MinusDenarius sells a good for the missing coins. Afterwards the rules ask for the houses again.
  if (status == ActionStatus::PlayerHasNotEnoughCoins && isTileUsedNow(ForumTileType::MinusDenarius) &&
      PlayForumTile(ForumTileType::MinusDenarius) == ActionStatus::OK) {
    return ActionStatus::OK;
  }
  // The list is sorted by importance, so houses are given up from its end.
  while (!houses.empty() && (status == ActionStatus::PlayerHasNotEnoughCoins ||
                             status == ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood)) {
    // With three planned houses and coins for one, the lists tried have 3, 2 and 1 houses. If not
    // even one is possible, the empty list becomes a skip and the loop ends.
    houses.pop_back();
    status = turn.AnswerWithList(houses);
  }
  return status;
}

ActionStatus AIVertexToLogicMoveConverter::moveToHarbor() {
  for (const AiColonistHelperMoveInfo& colonistMove : GetArchitectMoveInfo()) {
    for (const int32_t place : colonistMove.cityToBuild) {
      if (board.City(place).isHarbour) {
        return turn.Answer(MoveColonistToHarborCityA{ColonistType::SeaColonist, GetEntity(place)});
      }
    }
  }
  // The plan builds in no harbour, so the colonist goes to one where the player already has a house.
  for (const AICity& city : board.cities) {
    const Entity entity = GetEntity(city.index);
    if (city.isHarbour && turn.Model.GetComponentData<HousesHolder>(entity).HasPlayerHouse(turn.PlayerId)) {
      return turn.Answer(MoveColonistToHarborCityA{ColonistType::SeaColonist, entity});
    }
  }
  return ActionStatus::AIUnknowMove;
}

ActionStatus AIVertexToLogicMoveConverter::MoveColonistsToTradeingPosts() {
  std::vector<MoveColonistsToTradingPostsA> lines;
  for (const AiColonistHelperMoveInfo& colonistMove : GetArchitectMoveInfo()) {
    for (const int32_t place : colonistMove.cityToBuild) {
      // The answer names the line where the colonist's move ends, not the trading post itself.
      if (board.City(place).isTradingPost) lines.push_back({GetEntity(colonistMove.moveTo)});
    }
  }
  return turn.AnswerWithList(lines);
}

ActionStatus AIVertexToLogicMoveConverter::BuyColonist() {
  if (currentTile.tileType == ForumTileType::Publius) {
    // The exchange empties currentTile, so the tile answers one question only, and the next one
    // goes to the plan of the market or the card.
    return BuyColonist(std::exchange(currentTile, ForumTransaction()).additionalObject);
  }
  if (const auto* const small = details<AIFishmarketSmallColonistMoveDetailedInfo>()) {
    return BuyColonist(small->placedColonist);
  }
  if (const auto* const colonists = move.Details<AIColonistMoveInfo>()) {
    // Each question takes the next colonist of the plan: with two added, the third question is
    // skipped.
    if (colonistIterator >= colonists->colonistsAdded.size()) return turn.Skip();
    return BuyColonist(colonists->colonistsAdded[colonistIterator++]);
  }
  const auto* const tribune = move.Details<AITribuneMoveInfo>();
  return tribune && tribune->addColonist ? BuyColonist(tribune->placedColonist) : turn.Skip();
}

/// Buys a colonist in the city that the plan has chosen, or else in the first one that accepts a colonist.
ActionStatus AIVertexToLogicMoveConverter::BuyColonist(int32_t colonist) {
  if (colonist < 0) return turn.Skip();
  const AIColonistInfo::AIColonist& planned = player.colonists[colonist];
  // In order of preference. Cities may appear more than once, which changes nothing, as the first
  // match ends the search.
  std::vector<int32_t> candidates;
  if (AIConst::IsCity(planned.concretCity)) candidates.push_back(planned.concretCity);
  // The card Colonist places colonists beside the player's houses.
  for (const AICity& city : board.cities) {
    const bool isOwn = !city.isTradingPost && city.HasHouse(turn.PlayerId);
    if (isOwn && move.Details<AIColonistMoveInfo>()) candidates.push_back(city.index);
  }
  candidates.insert(candidates.end(), board.capitols.begin(), board.capitols.end());
  for (const AICity& city : board.cities) candidates.push_back(city.index);

  const auto legal = turn.Offered<BuyColonistE>();
  // The first pass goes through all candidates with the planned type, the second takes either
  // type. So keeping the type counts for more than keeping the city: a sea colonist goes to
  // another city before a land colonist takes the planned one.
  for (const bool exactType : {true, false}) {
    for (const int32_t place : candidates) {
      const Entity entity = GetEntity(place);
      if (std::ranges::find(legal, entity, &BuyColonistE::LegalPlace) == legal.end()) continue;
      const AIColonistInfo::AIColonist wanted =
          exactType ? planned : AIColonistInfo::AIColonist{AiColonistType::Unknown, place, place};
      const ColonistType type = CalculateColonistType(wanted, board.City(place));
      if (type == ColonistType::NoType) continue;
      const ActionStatus status = turn.Answer(BuyColonistA{entity, type});
      return status == ActionStatus::NotEnoughGoods ? turn.Skip() : status;
    }
  }
  return turn.Skip();
}

/// The kind of the new colonist: one that the city accepts and that is left in the storehouse, if possible a settler.
ColonistType AIVertexToLogicMoveConverter::CalculateColonistType(const AIColonistInfo::AIColonist& colonist,
                                                                 const AICity& city) const {
  const Entity storehouse = turn.Model.GetSystem<StorehouseSystem>().GetStorehouseEntityWithPlayerID(turn.PlayerId);
  const ColonistsCount left = turn.Model.GetComponentData<ColonistsCount>(storehouse);
  // The city's permitted types are a bit mask. If it permits both and the storehouse has 0 land
  // and 2 sea colonists, an Unknown wish gives SeaColonist, and a wish for Land gives NoType,
  // which makes the caller try the next city.
  const auto can = [&](AiColonistType type, int32_t count) {
    const bool isWanted = colonist.Type == AiColonistType::Unknown || colonist.Type == type;
    return isWanted && count > 0 &&
           (static_cast<int32_t>(city.colonistThatCanBePlaced) & static_cast<int32_t>(type)) != 0;
  };
  if (can(AiColonistType::Land, left.LandColonistsCount)) return ColonistType::LandColonist;
  if (can(AiColonistType::Sea, left.SeaColonistsCount)) return ColonistType::SeaColonist;
  return ColonistType::NoType;
}

}  // namespace game::ai
