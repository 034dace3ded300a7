#include "game/ai/state/AIFishMarket.h"

#include "game/rules/fishmarket/FishMarketSystem.h"

namespace game::ai {
namespace {

AIFishOperationType operationOf(FishMarketActionType type, GoodType good, int32_t fish) {
  using enum AIFishOperationType;
  switch (type) {
    case FishMarketActionType::TakeCoins:
      return fish > 1 ? CoinsBig : CoinsSmall;
    case FishMarketActionType::TakeGood:
      return good == GoodType::BRICK ? AddBrick : good == GoodType::FOOD ? AddFood : AddTool;
    case FishMarketActionType::SelectGood:
      return AddWineCloth;
    case FishMarketActionType::Recruit:
      return SmallColonist;
    case FishMarketActionType::Architect:
      return SmallArchitect;
    case FishMarketActionType::Mercator:
      return SmallTrade;
    case FishMarketActionType::Senator:
      return SmallSenator;
    default:
      return Unknwon;
  }
}

}  // namespace

AIFishMarket::AIFishMarket(const ReadableGame& gameModel, const AIGameRules& rules, int32_t playerID) {
  const auto& market = gameModel.GetSystem<FishMarketSystem>();
  const FishMarketPath* const path = market.FishMarketPath();
  if (!rules.FishMarketEnabled() || !path) return;
  currentSpotIndex = market.GetIndexOfPlayerToken(playerID);
  for (int32_t spot = 0; spot < path->PathLength(); ++spot) {
    spots.push_back({{}, market.GetCoinsBonusOfTargetIndex(spot)});
    for (int32_t counter = 0; counter < path->CountersPerSpot; ++counter) {
      const int32_t fish = path->GetCostOfAction(spot, counter).Quantity;
      spots.back().actions.push_back({operationOf(path->GetFishmarketActionTypeForPathIndex(spot, counter),
                                                  path->GetBonusGoodForPathIndex(spot, counter), fish),
                                      fish, path->GetBonusCoinsForPathIndex(spot, counter)});
    }
  }
}

}  // namespace game::ai
