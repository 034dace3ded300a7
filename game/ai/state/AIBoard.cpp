/*
 * Turns the game of the rules into the compact board on which the search moves colonists and
 * counts steps. The constructor reads places and ownership once and then works out the shortest
 * paths, which stay fixed while colonists and houses change. The distance methods only look up
 * those paths. Two numberings run side by side: the lists inside lines and provinces hold plain
 * positions in `cities`, whereas City(), `capitols` and `tradingPosts` use positions raised by
 * CityIndexShift.
 */
#include "game/ai/state/AIBoard.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIColonistInfo.h"
#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game::ai {
namespace {

/// A price that no player can pay, for cities where no house may be built.
constexpr int32_t NotForSale = std::numeric_limits<int32_t>::max();

AICost withoutBricks(AICost cost) {
  cost.erase(std::ranges::remove(cost, AIResourceType::Brick, &AIResourceWithQuantity::ResourceType).begin(),
             cost.end());
  return cost;
}

/// Index of the place with this id, or -1.
template <typename Place>
int32_t positionOf(const std::vector<Place>& places, int32_t externalID) {
  const auto found = std::ranges::find(places, externalID, &Place::externalID);
  return found == places.end() ? -1 : static_cast<int32_t>(found - places.begin());
}

}  // namespace

int32_t AICity::CurrentCityCost(bool hasAulusArcadius) const {
  // At 3 coins with two houses standing, the price is 3 * 3 = 9, or 8 with the Arcadius discount.
  // The product needs 64 bits because NotForSale times two would overflow an int32_t. The clamp
  // brings it back to NotForSale and also keeps a free city from costing -1.
  const int64_t cost = int64_t{costCoins} * (1 + howManyCities()) - (hasAulusArcadius ? 1 : 0);
  return static_cast<int32_t>(std::clamp<int64_t>(cost, 0, NotForSale));
}

// Tiles other than Marcus put back the standard price, which undoes an earlier Marcus. With
// Marcus, a salt city costs one tool and no coins, and the others keep the price they have.
void AICity::SetCityCostByTile(ForumTileType tile) {
  if (tile != ForumTileType::Marcus) {
    costCoins = costBasicCoins;
    costResources = standardCostResources;
  } else if (cityYield == AIResourceType::Salt) {
    costCoins = 0;
    costResources = {{AIResourceType::Tool, 1}};
  }
}

bool AILine::IsHoldAnyColonist(int32_t playerToIgoner) const {
  for (int32_t player = 0; player < LogicConsts::MaxPlayersNumber; ++player) {
    if (player != playerToIgoner && colonistOwner[player] == 1) return true;
  }
  return false;
}

// The checks come before the change, so a throw leaves the line as it was. A player's own colonist
// doesn't block a placement, because IsHoldAnyColonist is told to ignore the owner.
void AILine::SetColonist(bool colonist, int32_t owner) {
  if (colonist) {
    if (!canStep) throw std::logic_error("You are trying to put colonist on pass line");
    if (!canHoldMultipleColonists && IsHoldAnyColonist(owner)) {
      throw std::logic_error("You are trying to put colonist on occupied line");
    }
  } else if (!IsHoldAnyColonistByPlayer(owner) && !canHoldMultipleColonists) {
    throw std::logic_error("A colonist is taken from a line on which the player has none");
  }
  colonistOwner[owner] = colonist ? 1 : 0;
}

// The steps build on one another: provinces look up cities, connect needs both cities and lines,
// and refreshChangingElements needs the links to find the castles beside a colonist. foodQueue
// starts at -1 because addProvinces sets only the steps that have a province.
AIBoard::AIBoard(const ReadableGame& gameModel, int32_t playerID)
    : playersCount(gameModel.GetSystem<PlayersSystem>().GetPlayersCount()),
      map(RulesOf(gameModel.MapName())),
      gameModel(&gameModel) {
  foodQueue.fill(-1);
  addCities(gameModel);
  addProvinces(gameModel);
  addLines(gameModel);
  connect(gameModel);
  refreshChangingElements(gameModel);

  AIPaths::Bridges bridges(lines.size());
  seaPaths = std::make_shared<AIPaths>(cities, lines, AiColonistType::Sea, bridges);
  // The sea paths are built before any line is marked, so only the land paths use bridges. A sea
  // line becomes one if playerID has a ship there now; ships that move during the search don't
  // change the paths.
  if (map.Islands) {
    for (const AILine& line : lines) {
      bridges[line.index] = line.connectionType == AiColonistType::Sea && line.IsHoldAnyColonistByPlayer(playerID);
    }
  }
  landPaths = std::make_shared<AIPaths>(cities, lines, AiColonistType::Land, bridges);
}

void AIBoard::addCities(const ReadableGame& gameModel) {
  const auto& citiesSystem = gameModel.GetSystem<CitiesSystem>();
  const auto& holders = gameModel.GetSystem<ColonistHolderSystem>();
  const auto& startingPlaces = gameModel.GetSystem<StartingPlaceSystem>();
  const auto startPositions = startingPlaces.GetAllStartPosition();

  // The returned reference holds only until the next call, since emplace_back may move the cities.
  // The order of the calls fixes the numbering: cities, then trading posts, then starting places
  // at sea.
  const auto add = [&](Entity entity) -> AICity& {
    AICity& city = cities.emplace_back();
    city.index = static_cast<int32_t>(cities.size()) - 1 + AIConst::CityIndexShift;
    city.externalID = gameModel.GetComponentData<CustomID>(entity).Value;
    city.Name = gameModel.GetComponentData<game::Name>(entity).Value.View();
    return city;
  };
  for (const Entity entity : citiesSystem.GetAllCities()) {
    AICity& city = add(entity);
    city.isCapitol = std::ranges::find(startPositions, entity) != startPositions.end();
    if (city.isCapitol) capitols.push_back(city.index);
    const GoodType good = citiesSystem.GetProductionGood(entity).GoodType;
    city.cityYield = city.isCapitol ? AIResourceType::Empty : EnumsAI::GetAIGoodType(good);
    city.costResources = city.standardCostResources = EnumsAI::GetCost(citiesSystem.GetBuildCostGoods(entity));
    city.costResourcesNoBric = withoutBricks(city.costResources);
    city.costCoins = city.costBasicCoins = CitiesSystem::GetBaseCoinsCostOfBuilding(good);
    city.isHarbour = gameModel.HasComponent<HarborTag>(entity);
    city.colonistThatCanBePlaced = static_cast<AiColonistType>(
        (holders.HasHolderOfType(entity, ColonistType::LandColonist) ? static_cast<int32_t>(AiColonistType::Land) : 0) |
        (holders.HasHolderOfType(entity, ColonistType::SeaColonist) ? static_cast<int32_t>(AiColonistType::Sea) : 0));
    if (gameModel.HasComponent<RomanCastleComponent>(entity)) {
      const auto good = gameModel.GetComponentData<RomanCastleComponent>(entity).GoodTypeToGet;
      city.isRomanCastle = true;
      // A quantity of 0 means that the castle has nothing left to take, so both fields become
      // Empty.
      city.romanCastleGainBase = city.romanCastleGain =
          good.Quantity == 0 ? AIResourceType::Empty : EnumsAI::GetAIGoodType(good);
    }
  }
  for (const Entity entity : gameModel.GetSystem<TradingPostSystem>().GetAllTradingPosts()) {
    AICity& post = add(entity);
    post.isTradingPost = true;
    post.additionalGold =
        gameModel.GetComponentData<TradingPost>(entity).TradingPostType == TradingPostType::Francincense;
    tradingPosts.push_back(post.index);
  }
  if (!map.Islands) return;
  for (const Entity entity : startingPlaces.GetAllSeaStartingPlaces()) {
    AICity& place = add(entity);
    place.balericaStartingPlace = true;
    // The basic price is set as well, because SetCityCostByTile would otherwise reset the place to
    // its default of 0 coins.
    place.costCoins = place.costBasicCoins = NotForSale;
  }
}

void AIBoard::addProvinces(const ReadableGame& gameModel) {
  const auto& provincesSystem = gameModel.GetSystem<ProvincesSystem>();
  for (const Entity entity : provincesSystem.GetAllProvinces()) {
    AIProvince& province = provinces.emplace_back();
    province.index = static_cast<int32_t>(provinces.size()) - 1;
    province.externalID = gameModel.GetComponentData<CustomID>(entity).Value;
    province.name = gameModel.GetComponentData<game::Name>(entity).Value.View();
    const GoodTypeWithQuantity good = provincesSystem.GetProductionGood(entity);
    province.bonus = {EnumsAI::GetAIGoodType(good), good.GoodType == GoodType::FISH ? 1 : good.Quantity};
    province.wasProvinceActive = provincesSystem.IsProvinceActive(entity);
    province.coins = provincesSystem.GetProductionCoins(entity);
    province.additionalCoinsForTradingPostOwners =
        gameModel.HasComponent<TradingPostProvinceTag>(entity) &&
        gameModel.GetComponentData<TradingPostProvinceTag>(entity).TradingPostType == TradingPostType::Francincense;

    if (gameModel.HasComponent<BonusFoodProvince>(entity)) {
      const int32_t order = gameModel.GetComponentData<BonusFoodProvince>(entity).Order;
      foodQueue.at(order) = province.index;
      if (gameModel.HasComponent<BonusFoodActiveProvinceTag>(entity)) startFoodIndex = order;
    }
    for (const Entity city : provincesSystem.GetAllCitiesInAProvince(entity)) {
      const int32_t position = positionOf(cities, gameModel.GetComponentData<CustomID>(city).Value);
      province.cities.push_back(position);
      // A city that isn't in `cities` has position -1, which `at` turns into a huge index and
      // rejects with out_of_range. So no province ends up with an unknown city.
      cities.at(position).province = province.index;
    }
    std::ranges::sort(province.cities);
  }
}

void AIBoard::addLines(const ReadableGame& gameModel) {
  const auto& startingPlaces = gameModel.GetSystem<StartingPlaceSystem>();
  const auto startPositions = startingPlaces.GetAllStartPosition();
  auto entities = gameModel.GetSystem<LinesSystem>().GetAllLines();
  // On maps with harbors, the starting places at sea are lines too. The search for duplicates
  // keeps a place that GetAllLines already returned from getting a second index.
  if (map.Harbors) {
    for (const Entity place : startingPlaces.GetAllSeaStartingPlaces()) {
      if (std::ranges::find(entities, place) == entities.end()) entities.push_back(place);
    }
  }
  const auto& holders = gameModel.GetSystem<ColonistHolderSystem>();
  for (const Entity entity : entities) {
    AILine& line = lines.emplace_back();
    line.index = static_cast<int32_t>(lines.size()) - 1;
    line.externalID = gameModel.GetComponentData<CustomID>(entity).Value;
    line.connectionType =
        holders.HasHolderOfType(entity, ColonistType::SeaColonist) ? AiColonistType::Sea : AiColonistType::Land;
    line.canStep = !gameModel.HasComponent<VirtualColonistHolder>(entity);
    line.canHoldMultipleColonists = gameModel.HasComponent<AllowMultipleColonistsTag>(entity) ||
                                    std::ranges::find(startPositions, entity) != startPositions.end();
    line.dummyLine = !gameModel.HasComponent<LinkedCity>(entity);
  }
  // Lines are numbered from 0 and cities from CityIndexShift, so with a shift of 100, a line with
  // index 100 would have the same number as the first city. City positions also serve as bit
  // numbers in a PlayerKey, hence the limit on cities.
  if (lines.size() > static_cast<size_t>(AIConst::CityIndexShift) || cities.size() > static_cast<size_t>(MaxCities)) {
    throw std::length_error("AI: the board is too large");
  }
}

void AIBoard::connect(const ReadableGame& gameModel) {
  const auto& ids = gameModel.GetSystem<CustomIDSystem>();
  for (AILine& line : lines) {
    for (const LinkedCity& end : gameModel.GetBetterList<LinkedCity>(ids.GetEntityForCustomID(line.externalID))) {
      const int32_t city = positionOf(cities, gameModel.GetComponentData<CustomID>(end.Value).Value);
      if (city != -1) line.connectedCities.push_back(city);
    }
    for (const int32_t city : line.connectedCities) cities[city].connectedLines.push_back(line.index);
  }
  if (!map.Islands) return;
  // A starting place at sea isn't added to the ends of its lines. So paths can begin there, but never lead through it.
  const auto& board = gameModel.GetSystem<BoardSystem>();
  for (const AILine& line : lines) {
    const auto links = board.Map().GetConnectedIndexes(board.GetIndex(ids.GetEntityForCustomID(line.externalID)));
    const auto linked = [&](const AICity& city) {
      return city.balericaStartingPlace &&
             std::ranges::find(links, board.GetIndex(ids.GetEntityForCustomID(city.externalID))) != links.end();
    };
    const auto place = std::ranges::find_if(cities, linked);
    if (place != cities.end()) place->connectedLines.push_back(line.index);
  }
}

// Sets house bits but never clears one, so it expects the cities as addCities left them.
void AIBoard::refreshChangingElements(const ReadableGame& gameModel) {
  const auto& ids = gameModel.GetSystem<CustomIDSystem>();
  const auto& citiesSystem = gameModel.GetSystem<CitiesSystem>();
  const auto& tradingPostSystem = gameModel.GetSystem<TradingPostSystem>();
  const auto& holders = gameModel.GetSystem<ColonistHolderSystem>();
  for (AICity& city : cities) {
    const Entity entity = ids.GetEntityForCustomID(city.externalID);
    if (city.isTradingPost) {
      for (int32_t player = 0; player < playersCount; ++player) {
        if (tradingPostSystem.HasPlayerColonistInTradingPost(entity, player)) city.SetHouse(player, true);
      }
    } else {
      for (const int32_t player : citiesSystem.GetPlayersWithHouses(entity)) city.SetHouse(player, true);
    }
  }
  for (AILine& line : lines) {
    if (!line.canStep) continue;
    const auto kind =
        line.connectionType == AiColonistType::Sea ? ColonistType::SeaColonist : ColonistType::LandColonist;
    const Entity entity = ids.GetEntityForCustomID(line.externalID);
    for (int32_t player = 0; player < playersCount; ++player) {
      line.colonistOwner[player] = static_cast<uint8_t>(holders.GetColonistsCount(entity, kind, player));
      if (line.colonistOwner[player] == 0) continue;
      // For a Roman castle, a colonist on a line beside it sets the player's bit just as a house
      // does elsewhere.
      for (const int32_t city : line.connectedCities) {
        if (cities[city].isRomanCastle) cities[city].SetHouse(player, true);
      }
    }
  }
}

void AIBoard::CopySomeOfTheElements(const AIBoard& boardToCopyFrom) {
  for (size_t position = 0; position < cities.size(); ++position) {
    AICity& city = cities[position];
    // Houses in other cities and ships in trading posts are left alone. The bits of a castle
    // depend on the colonists beside it, so they are copied together with colonistOwner. Places
    // are paired by position, so both boards need the same places in the same order.
    if (!city.isRomanCastle) continue;
    city.romanCastleGain = boardToCopyFrom.cities[position].romanCastleGain;
    city.housesOwnersIds = boardToCopyFrom.cities[position].housesOwnersIds;
  }
  for (size_t position = 0; position < lines.size(); ++position) {
    lines[position].colonistOwner = boardToCopyFrom.lines[position].colonistOwner;
  }
}

// The entity must belong to the game given to the constructor. The board keeps only a pointer to
// that game, which therefore has to outlive it. The result points into `cities`.
const AICity* AIBoard::GetCityWithEntity(Entity entity) const {
  const int32_t position = positionOf(cities, gameModel->GetComponentData<CustomID>(entity).Value);
  return position == -1 ? nullptr : &cities[position];
}

const AILine* AIBoard::GetLineWithEntity(Entity entity) const {
  const int32_t position = positionOf(lines, gameModel->GetComponentData<CustomID>(entity).Value);
  return position == -1 ? nullptr : &lines[position];
}

PlayerKey AIBoard::GetBoardKey(int32_t playerId) const {
  PlayerKey key = 0;
  // Bit n stands for cities[n], without the shift: houses at positions 0 and 3 give binary 1001.
  // Trading posts and Roman castles that are marked for the player set their bits too.
  for (size_t position = 0; position < cities.size(); ++position) {
    if (cities[position].HasHouse(playerId)) key = BitOperationHelper::SetBitTo1(key, static_cast<int32_t>(position));
  }
  return key;
}

int32_t AIBoard::CountProvinces(PlayerKey key) const {
  // A province counts once, however many of its cities are in the key. With provinces {0, 2} and
  // {5}, a key with bits 0 and 2 gives 1.
  return static_cast<int32_t>(std::ranges::count_if(provinces, [&](const AIProvince& province) {
    return std::ranges::any_of(province.cities,
                               [&](int32_t city) { return BitOperationHelper::IsBitSetTo1(key, city); });
  }));
}

int32_t AIBoard::HowFar(int32_t fromId, int32_t toId, AiColonistType colonistType) const {
  const auto steps = [&](const AIPaths& paths) {
    const int32_t length = paths.Length(fromId, toId);
    // The large NoWay lets the minimum for Unknown pick the kind that can get there: with 4 steps
    // by land and no path by sea, min(4, 800000) is 4.
    return length == -1 ? NoWay : length;
  };
  switch (colonistType) {
    case AiColonistType::Land:
      return steps(*landPaths);
    case AiColonistType::Sea:
      return steps(*seaPaths);
    case AiColonistType::Unknown:
      return std::min(steps(*landPaths), steps(*seaPaths));
    default:
      return -1;
  }
}

int32_t AIBoard::HowFarCursusArcadius(int32_t fromId, int32_t toId, AiColonistType colonistType, int32_t playerId,
                                      const AIColonistInfo& colonists) const {
  const auto steps = [&](const AIPaths& paths) {
    const AIPaths::Path path = paths.Get(fromId, toId);
    if (path.empty()) return -1;
    int32_t count = static_cast<int32_t>(path.size()) - 1;
    for (size_t position = 1; position + 1 < path.size(); ++position) {
      if (lines[path[position]].IsHoldAnyColonist(playerId)) {
        --count;
        continue;
      }
      // The player's own colonists are looked up in `colonists`, because the check above ignores
      // them. The `continue` keeps a line with both his and another player's colonist from being
      // deducted for each.
      for (const int32_t colonist : colonists.ColonistOnBoard()) {
        if (colonists[colonist].Place == path[position]) --count;
      }
    }
    return count;
  };
  switch (colonistType) {
    case AiColonistType::Land:
      return steps(*landPaths);
    case AiColonistType::Sea:
      return steps(*seaPaths);
    case AiColonistType::Unknown: {
      const int32_t land = steps(*landPaths);
      const int32_t sea = steps(*seaPaths);
      // No way is -1 here, which a minimum would prefer to a real path. With land -1 and sea 5,
      // the maximum gives 5; with both -1, it stays -1.
      if (land == -1 || sea == -1) return std::max(land, sea);
      return std::min(land, sea);
    }
    default:
      return -1;
  }
}

AIPaths::Path AIBoard::GetPath(int32_t from, int32_t to, AiColonistType colonistType) const {
  // pathsOf treats each type other than Sea as land, so Unknown is turned away here instead of
  // getting a land path.
  if (colonistType != AiColonistType::Land && colonistType != AiColonistType::Sea) return {};
  return pathsOf(colonistType).Get(from, to);
}

int32_t AIBoard::GetFinalLineId(int32_t fromId, AiColonistType& colonistType, int32_t toId) const {
  if (colonistType == AiColonistType::Unknown) {
    const int32_t land = HowFar(fromId, toId, AiColonistType::Land);
    const int32_t sea = HowFar(fromId, toId, AiColonistType::Sea);
    if (land == NoWay && sea == NoWay) return -1;
    // A tie goes to land: 3 steps each way give Land, while NoWay by land and 4 steps by sea give
    // Sea. If neither kind can get there, the return above leaves colonistType at Unknown.
    colonistType = sea < land ? AiColonistType::Sea : AiColonistType::Land;
  }
  const AIPaths::Path path = GetPath(fromId, toId, colonistType);
  // If the path holds only the start, the result is fromId itself: the colonist already stands
  // where it has to be.
  return path.empty() ? -1 : path.back();
}

// Prices follow one forum tile for the whole board. CopySomeOfTheElements doesn't carry them over,
// so going back to a position with another tile needs a new call.
void AIBoard::SetCityPriceByTile(ForumTileType tileType) {
  for (AICity& city : cities) city.SetCityCostByTile(tileType);
}

}  // namespace game::ai
