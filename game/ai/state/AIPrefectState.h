#pragma once

#include <boost/container/static_vector.hpp>
#include <memory>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIBoard.h"

namespace game::ai {

class AIPlayerState;

/// What moves change of the provinces.
struct AIPrefectBankData {
  int32_t CoinsCollected() const { return bonusCoins + coins; }

  /// What the map adds whenever the coins are taken.
  int32_t bonusCoins = 0;
  /// On the provinces that were harvested.
  int32_t coins = 0;
  boost::container::static_vector<bool, 32> IsProvineActive;
  boost::container::static_vector<uint8_t, 32> HowManyFish;
};

/// What a player knows of the provinces when he plays a Prefect: what each would give whom, and what lies on them. The
/// values are those of the houses at the start of the search; later houses change nothing.
class AIPrefectState {
public:
  explicit AIPrefectState(const AIBoard& board);

  const AIPrefectBankData& BankData() const { return bankData; }
  int32_t MaxStorageValueToTrigger_OnStart(int32_t playerId) const { return (*players)[playerId].MaxStorageValue; }
  int32_t ProvinceCoinValue(int32_t provinceID) const { return (*provinces)[provinceID].coins; }
  AIResourceType GetBonusResourceFromProvince(int32_t provinceId) const {
    return (*provinces)[provinceId].bonus.ResourceType;
  }
  /// Every kind of good that its cities and its bonus make.
  AIResourceTypeFlag ProducedInProvince(int32_t provinceId) const {
    return (*yields)[provinceId] | EnumsAI::ConvertToFlaggedType(GetBonusResourceFromProvince(provinceId));
  }

  /// Whether the bonus food lies in the province.
  bool IsNillFloodToken(int32_t provinceId) const { return foodQueue[currentFoodIndex] == provinceId; }
  void MoveNillFloodIndex();
  /// Whether a harvest pays the player for his ship in the trading post.
  bool ShouldGetCoinsForTradeingPost(int32_t provinceID, int32_t playerId) const;

  bool HasALotOfCoins() const { return bankData.CoinsCollected() >= 11; }
  bool IsAnyProvinceActive() const;
  void ActivatePrivince(int32_t provinceId);
  void TakeCoins();
  void AddFishToAllProvinces();
  void ClearFish(int32_t provinceId) { bankData.HowManyFish[provinceId] = 0; }

  /// What a harvest gives the player. With the province's bonus the holder of the Vevizavova Vidaro gets it twice, and
  /// loses the title.
  AIResourceList GetResourcesFromProvince(int32_t provinceId, bool withProvinceBonus, AIPlayerState& playerState) const;

  // The best harvest, or -1 where all active provinces serve others too well.
  int32_t FindBestProvinceIdToTrigerForResourseToSell(const AIPlayerState& playerState) const;
  int32_t FindBestProvinceIdToTrigerForSpecificResourse(AIResourceType resourseType,
                                                        const AIPlayerState& playerState) const;
  /// What the best served opponent gains, as far as the strength of the player heeds it.
  int32_t GetMaxOtherGain(const AIPlayerState& player, int32_t provinceID) const;

private:
  struct ProvinceGain {
    /// Of the five goods and salt.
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
  /// The same in all copies.
  std::shared_ptr<const std::vector<PlayerGain>> players;
  std::shared_ptr<const std::vector<AIProvince>> provinces;
  /// Kinds of goods made in each province, as bits.
  std::shared_ptr<const std::vector<AIResourceTypeFlag>> yields;
};

}  // namespace game::ai
