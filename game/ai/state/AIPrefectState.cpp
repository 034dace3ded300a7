#include "game/ai/state/AIPrefectState.h"

#include <algorithm>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIPlayerState.h"
#include "game/rules/board/TradingPostSystem.h"

namespace game::ai {
namespace {

constexpr int32_t FoodValue = EnumsAI::GetStorageValue(AIResourceType::Food);
/// The lowest value of a harvest that the player still accepts, in coins. A harvest of a lower value serves the
/// opponents too much.
constexpr int32_t LowestValue = -FoodValue;
constexpr int32_t FishValue = 8;

}  // namespace

AIPrefectState::AIPrefectState(const AIBoard& board)
    : foodQueue(board.foodQueue),
      currentFoodIndex(board.startFoodIndex),
      provinces(std::make_shared<std::vector<AIProvince>>(board.provinces)) {
  bankData.bonusCoins = board.map.PrefectCoins;
  std::vector<AIResourceTypeFlag> made;
  for (const AIProvince& province : board.provinces) {
    bankData.IsProvineActive.push_back(province.wasProvinceActive);
    if (!province.wasProvinceActive) bankData.coins += province.coins;
    const int32_t fish = province.bonus.ResourceType == AIResourceType::Fish      ? 1
                         : province.bonus.ResourceType == AIResourceType::TwoFish ? 2
                                                                                  : 0;
    bankData.HowManyFish.push_back(static_cast<uint8_t>(fish * province.bonus.Quantity));
    AIResourceTypeFlag& flags = made.emplace_back();
    for (const int32_t city : province.cities) {
      flags = flags | EnumsAI::ConvertToFlaggedType(board.cities[city].cityYield);
    }
  }
  yields = std::make_shared<std::vector<AIResourceTypeFlag>>(std::move(made));

  std::vector<PlayerGain> gains(board.playersCount);
  for (int32_t player = 0; player < board.playersCount; ++player) {
    for (const AIProvince& province : board.provinces) {
      const ProvinceGain& gain = gains[player].Provinces.emplace_back(gainOf(board, province, player));
      const int32_t value = gain.StorageValue + (IsNillFloodToken(province.index) ? FoodValue : 0);
      gains[player].MaxStorageValue = std::max(gains[player].MaxStorageValue, value);
    }
  }
  players = std::make_shared<std::vector<PlayerGain>>(std::move(gains));
}

/// What the harvest of a province gives a player. The bonus food isn't included, because it moves on.
AIPrefectState::ProvinceGain AIPrefectState::gainOf(const AIBoard& board, const AIProvince& province,
                                                    int32_t playerId) const {
  ProvinceGain gain;
  const auto add = [&](AIResourceType type, int32_t quantity) {
    gain.StorageValue += quantity * EnumsAI::GetStorageValue(type);
    if (type <= AIResourceType::Salt) gain.Goods[static_cast<size_t>(type)] += quantity;
  };
  for (const int32_t city : province.cities) {
    if (board.cities[city].HasHouse(playerId)) add(board.cities[city].cityYield, 1);
  }
  add(province.bonus.ResourceType, province.bonus.Quantity);

  const bool hasShip = std::ranges::any_of(board.tradingPosts, [&](int32_t post) {
    return board.City(post).additionalGold && board.City(post).HasHouse(playerId);
  });
  if (province.additionalCoinsForTradingPostOwners && hasShip) {
    gain.StorageValue += TradingPostSystem::CoinsForFrancincense;
    gain.PaysForTradingPost = true;
  }
  return gain;
}

bool AIPrefectState::ShouldGetCoinsForTradeingPost(int32_t provinceID, int32_t playerId) const {
  return (*players)[playerId].Provinces[provinceID].PaysForTradingPost;
}

void AIPrefectState::MoveNillFloodIndex() {
  currentFoodIndex = (currentFoodIndex + 1) % static_cast<int32_t>(foodQueue.size());
}

bool AIPrefectState::IsAnyProvinceActive() const {
  return std::ranges::find(bankData.IsProvineActive, true) != bankData.IsProvineActive.end();
}

void AIPrefectState::ActivatePrivince(int32_t provinceId) {
  bankData.IsProvineActive[provinceId] = false;
  bankData.coins += ProvinceCoinValue(provinceId);
}

void AIPrefectState::TakeCoins() {
  bankData.coins = 0;
  std::ranges::fill(bankData.IsProvineActive, true);
}

void AIPrefectState::AddFishToAllProvinces() {
  for (uint8_t& fish : bankData.HowManyFish) fish = std::min(fish + 1, 2);
}

int32_t AIPrefectState::countOf(AIResourceType type, int32_t playerId, int32_t provinceId) const {
  if (type > AIResourceType::Salt) return 0;
  const bool bonusFood = type == AIResourceType::Food && IsNillFloodToken(provinceId);
  return (*players)[playerId].Provinces[provinceId].Goods[static_cast<size_t>(type)] + (bonusFood ? 1 : 0);
}

int32_t AIPrefectState::storageValue(int32_t playerId, int32_t provinceId) const {
  return (*players)[playerId].Provinces[provinceId].StorageValue + (IsNillFloodToken(provinceId) ? FoodValue : 0);
}

AIResourceList AIPrefectState::GetResourcesFromProvince(int32_t provinceId, bool withProvinceBonus,
                                                        AIPlayerState& playerState) const {
  const AIResourceType bonus = GetBonusResourceFromProvince(provinceId);
  AIResourceList goods;
  if (withProvinceBonus) {
    goods.push_back(bonus);
    if (playerState.hasPrefectMagnus) {
      goods.push_back(bonus);
      playerState.hasPrefectMagnus = false;
    }
  }
  for (int32_t type = 0; type < AIConst::ResourcesTypesCount; ++type) {
    const auto good = static_cast<AIResourceType>(type);
    // The count includes the bonus of the province, which was handled above.
    const int32_t count = countOf(good, playerState.playerId, provinceId) - (good == bonus ? 1 : 0);
    for (int32_t i = 0; i < count && goods.size() < goods.capacity(); ++i) goods.push_back(good);
  }
  return goods;
}

int32_t AIPrefectState::GetMaxOtherGain(const AIPlayerState& player, int32_t provinceID) const {
  if (provinceID == -1 || provinceID == AIConst::PrefectPlayedForCoinsIndex) return 0;
  const int32_t heeded = player.Rules->Limits.MaxOtherGain;
  if (heeded == 0) return 0;
  int32_t gain = 0;
  for (int32_t other = 0; other < static_cast<int32_t>(players->size()); ++other) {
    if (other != player.playerId && other != player.partnerID) gain = std::max(gain, storageValue(other, provinceID));
  }
  return heeded == 1 ? gain / 2 : gain;
}

int32_t AIPrefectState::calculateTotalProvinceHeuristic(const AIPlayerState& playerState, int32_t provinceId) const {
  int32_t value = storageValue(playerState.playerId, provinceId) - GetMaxOtherGain(playerState, provinceId);
  if (playerState.partnerID != -1) value += storageValue(playerState.partnerID, provinceId) / 2;
  if (playerState.hasPrefectMagnus) value += EnumsAI::GetStorageValue(GetBonusResourceFromProvince(provinceId));
  const int32_t fish = bankData.HowManyFish[provinceId];
  if (fish > 0) value += FishValue * (fish + (playerState.hasPrefectMagnus ? 1 : 0));
  return value;
}

template <typename Condition>
int32_t AIPrefectState::findBestProvince(const AIPlayerState& playerState, Condition condition) const {
  int32_t best = -1;
  int32_t bestValue = LowestValue - 1;
  for (int32_t province = 0; province < static_cast<int32_t>(provinces->size()); ++province) {
    if (!bankData.IsProvineActive[province] || !condition(province)) continue;
    const int32_t value = calculateTotalProvinceHeuristic(playerState, province);
    if (value > bestValue) {
      bestValue = value;
      best = province;
    }
  }
  return best;
}

int32_t AIPrefectState::FindBestProvinceIdToTrigerForResourseToSell(const AIPlayerState& playerState) const {
  return findBestProvince(playerState, [](int32_t) { return true; });
}

int32_t AIPrefectState::FindBestProvinceIdToTrigerForSpecificResourse(AIResourceType resourseType,
                                                                      const AIPlayerState& playerState) const {
  return findBestProvince(playerState, [&](int32_t province) {
    return isAnyGoodOfTypeProducedInProvince(resourseType, province, playerState);
  });
}

bool AIPrefectState::isAnyGoodOfTypeProducedInProvince(AIResourceType type, int32_t provinceID,
                                                       const AIPlayerState& player) const {
  if (player.HasForumTile(ForumTileType::LinusPompeius)) {
    const auto wanted = static_cast<int32_t>(EnumsAI::ConvertToFlaggedType(type) | AIResourceTypeFlag::Salt);
    return (static_cast<int32_t>((*yields)[provinceID]) & wanted) != 0;
  }
  return countOf(type, player.playerId, provinceID) >= 1 ||
         countOf(AIResourceType::Salt, player.playerId, provinceID) > 0;
}

}  // namespace game::ai
