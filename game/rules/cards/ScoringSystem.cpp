/*
 * Computes the scores of the players from the present state of the world and keeps the result
 * until it's marked dirty. generateScoring() gathers one player's raw counts, the structs in
 * ScoringData turn them into points, and generateScoringForAllPlayers() ranks the players by total
 * and by distance to the title of Praefectus Magnus. Both GetScoring() functions read the same
 * cache, so after a change of the game MakeCachedScoringDirty() has to run before scores are read
 * again.
 */
#include "game/rules/cards/ScoringSystem.h"

#include <algorithm>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

/// The goods of Minerva's cards, from the cheapest to the dearest.
constexpr GoodType MinervasGoods[] = {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH};

template <typename List>
int32_t sizeOf(const List& list) {
  return static_cast<int32_t>(list.size());
}

}  // namespace

const std::vector<PlayerScoringData>& ScoringSystem::GetScoring() const {
  // An empty vector stands for a dirty cache. The caller gets a reference to the cache itself,
  // whose elements are gone after MakeCachedScoringDirty().
  if (cachedScoring.empty()) cachedScoring = generateScoringForAllPlayers();
  return cachedScoring;
}

// The pointer leads into the cache and dangles once the cache is cleared, so don't keep it across
// a change of the game.
const PlayerScoringData* ScoringSystem::GetScoring(int32_t playerId) const {
  const auto& scoring = GetScoring();
  const auto found = std::ranges::find(scoring, playerId, &PlayerScoringData::PlayerID);
  return found == scoring.end() ? nullptr : &*found;
}

std::vector<PlayerScoringData> ScoringSystem::generateScoringForAllPlayers() const {
  const auto& title = GetWorld().GetSystem<PraefectusMagnusSystem>();
  const int32_t holder = title.GetOrderIdWithPreafectusMagnusTag();
  const int32_t players = GetWorld().GetSystem<PlayersSystem>().GetPlayersCount();
  std::vector<PlayerScoringData> scoring;
  // Takes the player ids to run from 0 to the number of players - 1.
  for (int32_t player = 0; player < players; ++player) {
    scoring.push_back(generateScoring(player));
    scoring.back().DistanceToPreafectusMagnusTag =
        title.GetDistanceToPreafectusMagnusTagWithGivenOrderId(player, holder);
  }
  // Negating the score puts the highest first while the distance still sorts upwards: 120 points
  // at distance 0 come before 120 at distance 2, then 95. Without a title the distances are alike,
  // and the stable sort keeps ties in id order.
  std::ranges::stable_sort(scoring, {}, [](const PlayerScoringData& player) {
    return std::pair(-player.GetToalScore(), player.DistanceToPreafectusMagnusTag);
  });
  for (int32_t place = 0; place < players; ++place) scoring[place].Place = place + 1;
  return scoring;
}

PlayerScoringData ScoringSystem::generateScoring(int32_t playerId) const {
  auto& world = GetWorld();
  const auto cards = world.GetSystem<PlayerCardsSystem>().GetAllPlayersCards(playerId);
  const auto& cities = world.GetSystem<CitiesSystem>();
  const auto& players = world.GetSystem<PlayersSystem>();
  const Entity player = players.GetPlayerEntityWithID(playerId);

  PlayerScoringData scoring;
  scoring.PlayerID = playerId;
  // Without the component the reason stays Invalid, which HasTolvarineCard() reads as not having
  // the card.
  if (world.Has<TolvarineCard>(player)) scoring.EndGameReason = world.Get<TolvarineCard>(player).Reason;
  scoring.ForumTilePoints = world.GetSystem<ForumTilesSystem>().GetBonusPointsFromForumTiles(playerId);
  scoring.TradingPostsPoints = world.GetSystem<TradingPostSystem>().GetTradingPostsPointsForPlayer(playerId);

  // `count` refers to a field of `god`, so one call fills both numbers that the god's points are
  // made of.
  const auto score = [&](auto& god, int32_t& count, int32_t value) {
    god.CardsCount = countOf(cards, god.ScoringType());
    count = value;
  };
  score(scoring.VestaScoringData, scoring.VestaScoringData.CoinsCount, wealthOf(playerId));
  score(scoring.JupiterScoringData, scoring.JupiterScoringData.CitiesCount,
        sizeOf(cities.GetAllCitiesWithHouseOfPlayerExcludingOneProducedGood(playerId, GoodType::BRICK)));
  score(scoring.SaturnusScoringData, scoring.SaturnusScoringData.ProvinceCount,
        sizeOf(world.GetSystem<ProvincesSystem>().GetProvincesWithAtLeastNHouses(playerId, 1)));
  score(scoring.MercuriusScoringData, scoring.MercuriusScoringData.DifferentGoodTypeCount,
        sizeOf(cities.GetProducedGoodTypesWithoutSalt(playerId)));
  score(scoring.MarsScoringData, scoring.MarsScoringData.ColonistsCount, players.GetNumberOfColonistsOnBoard(playerId));
  scoring.MinervaScoringData = getScoringForMinerva(playerId, cards);
  scoring.VenusScoringData = getScoringForVenus(playerId, cards);
  return scoring;
}

int32_t ScoringSystem::countOf(const std::vector<Entity>& cards, ScoringType god) const {
  return static_cast<int32_t>(
      std::ranges::count(cards, god, [&](Entity card) { return GetWorld().Get<CardScoring>(card).ScoringType; }));
}

/// The player's coins and the value of his goods. Fish count singly here, although two sell for more together.
int32_t ScoringSystem::wealthOf(int32_t playerId) const {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  int32_t wealth = world.Get<Coins>(world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(playerId)).Value;
  for (const auto& [good, quantity] :
       storehouses.GetGoodsAsList(storehouses.GetStorehouseEntityWithPlayerID(playerId))) {
    // For example, 7 coins and two goods worth 3 give 7 + 2 * 3 = 13, which Vesta turns into 13 /
    // 10 = 1 point for a card.
    wealth += quantity * EnumsLogic::GetValue(good, true);
  }
  return wealth;
}

/// The points from Minerva. Salt cities count as cities of the dearest good for which the player has a card.
MinervaScoringData ScoringSystem::getScoringForMinerva(int32_t playerId, const std::vector<Entity>& cards) const {
  auto& world = GetWorld();
  const auto& cities = world.GetSystem<CitiesSystem>();
  const auto citiesWith = [&](GoodType good) {
    return sizeOf(cities.GetAllCitiesWithHouseOfPlayerWithProducedGood(playerId, good));
  };

  MinervaScoringData minerva;
  for (const GoodType good : MinervasGoods) {
    MinervaSingleGoodScoringData scoring;
    scoring.GoodType = good;
    scoring.CitiesCount = citiesWith(good);
    scoring.CardsCount = static_cast<int32_t>(std::ranges::count_if(cards, [&](Entity card) {
      // Has comes first because cards of other gods needn't carry MinervaCardScoring.
      return world.Has<MinervaCardScoring>(card) && world.Get<MinervaCardScoring>(card).GoodType == good;
    }));
    minerva.MinevraScorings.push_back(scoring);
  }
  auto& goods = minerva.MinevraScorings;
  // MinervasGoods rises in price, so the search from the back finds the dearest good with a card.
  // With cards for FOOD and WINE and two salt cities, WINE gains 2 cities and FOOD none. Without a
  // Minerva card the salt cities are skipped, which changes no points, as the card counts are 0.
  const auto dearest = std::find_if(goods.rbegin(), goods.rend(), [](const auto& good) { return good.CardsCount > 0; });
  if (dearest != goods.rend()) dearest->CitiesCount += citiesWith(GoodType::SALT);
  return minerva;
}

VenusScoringData ScoringSystem::getScoringForVenus(int32_t playerId, const std::vector<Entity>& cards) const {
  auto& world = GetWorld();
  const auto& cities = world.GetSystem<CitiesSystem>();
  const auto provinces = world.GetSystem<ProvincesSystem>().GetAllProvinces();

  VenusScoringData venus;
  venus.CardsCount = countOf(cards, ScoringType::Venus);
  venus.TeamPlay =
      world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  venus.allProvincesCount = sizeOf(provinces);
  // Outside team play the player stands in as his own partner, so one query serves both cases.
  const int32_t partner = venus.TeamPlay ? world.GetSystem<PlayersSystem>().GetPartnersId(playerId) : playerId;
  venus.ProvincesCount = static_cast<int32_t>(std::ranges::count_if(provinces, [&](Entity province) {
    // The partner's houses may help a province reach two, but his cards don't count: CardsCount
    // comes from this player's cards.
    return cities.GetPlayersCitiesWithHousesInAProvince(playerId, partner, province).size() >= 2;
  }));
  return venus;
}

}  // namespace game
