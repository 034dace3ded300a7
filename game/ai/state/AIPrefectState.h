#pragma once

#include <boost/container/static_vector.hpp>
#include <memory>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIBoard.h"

namespace game::ai {

class AIPlayerState;

/// The part of the provinces' state that moves change.
struct AIPrefectBankData {
  int32_t CoinsCollected() const { return bonusCoins + coins; }

  /// Coins that the map adds each time a Prefect takes coins.
  int32_t bonusCoins = 0;
  /// Coins that lie on the provinces that were harvested.
  int32_t coins = 0;
  boost::container::static_vector<bool, 32> IsProvineActive;  // Misspelt: IsProvinceActive.
  boost::container::static_vector<uint8_t, 32> HowManyFish;
};

/// What a Prefect can do in each province: what every player would get, and the coins and fish that are there. Houses
/// count as they were at the start of the search.
class AIPrefectState {
public:
  explicit AIPrefectState(const AIBoard& board);

  const AIPrefectBankData& BankData() const { return bankData; }
  int32_t MaxStorageValueToTrigger_OnStart(int32_t playerId) const { return (*players)[playerId].MaxStorageValue; }
  int32_t ProvinceCoinValue(int32_t provinceID) const { return (*provinces)[provinceID].coins; }
  AIResourceType GetBonusResourceFromProvince(int32_t provinceId) const {
    return (*provinces)[provinceId].bonus.ResourceType;
  }
  /// All kinds of goods that the province's cities and its bonus give.
  AIResourceTypeFlag ProducedInProvince(int32_t provinceId) const {
    return (*yields)[provinceId] | EnumsAI::ConvertToFlaggedType(GetBonusResourceFromProvince(provinceId));
  }

  /// Whether the bonus food lies in the province.
  bool IsNillFloodToken(int32_t provinceId) const { return foodQueue[currentFoodIndex] == provinceId; }
  void MoveNillFloodIndex();
  /// Whether a harvest pays the player for his ship in the trading post.
  bool ShouldGetCoinsForTradeingPost(int32_t provinceID, int32_t playerId) const;  // Misspelt: Trading.

  bool HasALotOfCoins() const { return bankData.CoinsCollected() >= 11; }
  bool IsAnyProvinceActive() const;
  void ActivatePrivince(int32_t provinceId);  // Misspelt: ActivateProvince.
  void TakeCoins();
  void AddFishToAllProvinces();
  void ClearFish(int32_t provinceId) { bankData.HowManyFish[provinceId] = 0; }

  /// The goods that the player gets from a harvest. If the bonus is included and he is Praefectus Magnus, he gets the
  /// bonus twice and loses the title.
  AIResourceList GetResourcesFromProvince(int32_t provinceId, bool withProvinceBonus, AIPlayerState& playerState) const;

  // The best province to harvest. -1 if every possible harvest serves the opponents too much.
  int32_t FindBestProvinceIdToTrigerForResourseToSell(const AIPlayerState& playerState) const;  // Misspelt: Resource.
  int32_t FindBestProvinceIdToTrigerForSpecificResourse(AIResourceType resourseType,
                                                        const AIPlayerState& playerState) const;
  /// The greatest gain of an opponent from a harvest, in coins, weighted by AISearchLimits::MaxOtherGain.
  int32_t GetMaxOtherGain(const AIPlayerState& player, int32_t provinceID) const;

private:
  struct ProvinceGain {
    /// Number of goods by type, from brick to salt.
    std::array<int32_t, AIConst::ResourcesTypesCount> Goods{};
    bool PaysForTradingPost = false;
    int32_t StorageValue = 0;
  };
  struct PlayerGain {
    std::vector<ProvinceGain> Provinces;
    int32_t MaxStorageValue = 0;
  };
  ProvinceGain gainOf(const AIBoard& board, const AIProvince& province, int32_t playerId) const;
  int32_t storageValue(int32_t playerId, int32_t provinceId) const;
  int32_t countOf(AIResourceType type, int32_t playerId, int32_t provinceId) const;
  bool isAnyGoodOfTypeProducedInProvince(AIResourceType type, int32_t provinceID, const AIPlayerState& player) const;
  int32_t calculateTotalProvinceHeuristic(const AIPlayerState& playerState, int32_t provinceId) const;
  template <typename Condition>
  int32_t findBestProvince(const AIPlayerState& playerState, Condition condition) const;

  AIPrefectBankData bankData;
  std::array<int32_t, 5> foodQueue;
  int32_t currentFoodIndex;
  /// What each player gets from each province, and the provinces themselves. Copies share both, because moves don't
  /// change them.
  std::shared_ptr<const std::vector<PlayerGain>> players;
  std::shared_ptr<const std::vector<AIProvince>> provinces;
  /// For each province, the kinds of goods that its cities make.
  std::shared_ptr<const std::vector<AIResourceTypeFlag>> yields;
};

}  // namespace game::ai
