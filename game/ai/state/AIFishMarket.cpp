#include "game/ai/state/AIFishMarket.h"

#include "game/rules/fishmarket/FishMarketSystem.h"

namespace game::ai {
namespace {

using enum AIFishOperationType;

constexpr FishmarketAction Coastal[] = {
    {CoinsBig, 2},     {AddFood, 1},  {SmallArchitect, 1}, {AddTool, 1},      {CoinsSmall, 1},
    {SmallSenator, 2}, {AddBrick, 1}, {SmallTrade, 1},     {AddWineCloth, 1}, {SmallColonist, 1},
};

/// Two for each spot.
constexpr FishmarketAction Mountain[] = {
    {CoinsBig, 2}, {CoinsSmall, 1}, {SmallColonist, 1}, {AddBrick, 1},     {SmallArchitect, 1},
    {AddFood, 1},  {SmallTrade, 1}, {AddTool, 1},       {SmallSenator, 2}, {AddWineCloth, 1},
};

std::span<const FishmarketAction> actionsOf(std::span<const FishmarketAction> market, size_t perSpot, size_t spot) {
  return spot * perSpot < market.size() ? market.subspan(spot * perSpot, perSpot) : std::span<const FishmarketAction>();
}

}  // namespace

AIFishMarket::AIFishMarket(const GameModel& gameModel, const AIGameRules& rules, int32_t playerID) {
  if (!rules.FishMarketEnabled()) return;
  const auto& market = gameModel.GetSystem<FishMarketSystem>();
  currentSpotIndex = market.GetIndexOfPlayerToken(playerID);
  for (int32_t spot = 0; spot < market.GetPathLength(); ++spot) {
    const bool coastal = rules.FishMarketType() == RuleVariantFishMarket::EnabledCaostal;
    spots.push_back({coastal ? actionsOf(Coastal, 1, spot) : actionsOf(Mountain, 2, spot),
                     market.GetCoinsBonusOfTargetIndex(spot)});
  }
}

}  // namespace game::ai
