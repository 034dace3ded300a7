#include <fmt/format.h>

#include <stdexcept>

#include "game/ai/search/AIMovePerformer.h"
#include "game/foundation/EnumNames.h"

// How AIMovePerformer makes moves on the fish market.

namespace game::ai {

bool AIMovePerformer::performeMove_fishmarket(AIFishmarketMoveInfo& info, int32_t deepLevel) {
  AIVirtualStore& store = player().virtualStore;
  auto* const bank = std::get_if<AICardBankTransactionDetails>(&info.DetailedMoveInfo);
  const bool withTile = bank && bank->fishmarketForumCombo;
  const FishmarketAction counter = search.GameState.FishMarket.spots.at(info.SpotIndex).actions.at(info.ActionIndex);
  const int32_t fish = counter.cost + (withTile ? 1 : 0);
  if (store.PayFish(fish) != VirtualStoreResponse::OK || !goToSpot(info.SpotIndex)) return false;

  switch (info.action) {
    case AIFishOperationType::CoinsBig:
    case AIFishOperationType::CoinsSmall:
      store.AddCoins(counter.coins);
      return true;
    case AIFishOperationType::AddBrick:
      store.AddResources(1, AIResourceType::Brick);
      return true;
    case AIFishOperationType::AddFood:
      store.AddResources(1, AIResourceType::Food);
      return true;
    case AIFishOperationType::AddTool:
      store.AddResources(1, AIResourceType::Tool);
      return true;
    case AIFishOperationType::AddWineCloth: {
      const bool lacksWine = store.HowManyNoVirtualResourcesOfType(AIResourceType::Wine) == 0 &&
                             store.HowManyNoVirtualResourcesOfType(AIResourceType::Cloth) > 0;
      const AIResourceType good = lacksWine ? AIResourceType::Wine : AIResourceType::Cloth;
      store.AddResources(1, good);
      info.DetailedMoveInfo = AIFishmarketAddWineClothMoveDetailedInfo{good};
      return true;
    }
    case AIFishOperationType::SmallColonist:
      return performeMove_fishmarket_SmallColonist(info, deepLevel);
    case AIFishOperationType::SmallArchitect:
      return performeMove_architect(std::get<AIArchitektMoveInfo>(info.DetailedMoveInfo), deepLevel, false);
    case AIFishOperationType::SmallTrade:
      openMercator(counter.coins, player().HasForumTile(ForumTileType::ServiusMarcellus) ? 2 : 1, true, deepLevel);
      return true;
    case AIFishOperationType::SmallSenator:
      return performMove_CardBank(*bank, deepLevel, {bank->MaxCardToBuy, true, withTile, false}, true);
    default:
      throw std::logic_error(fmt::format("performeMove_fishmarket: unknown type: {}", NameOf(info.action)));
  }
}

/// Moves the token to a spot. The next spot is free; each spot that is passed over costs a coin. Returns false if the
/// player can't pay.
bool AIMovePerformer::goToSpot(int32_t spotIndex) {
  AIFishMarket& market = search.GameState.FishMarket;
  const auto spotsCount = static_cast<int32_t>(market.spots.size());
  const bool isOutside = market.currentSpotIndex == -1;
  const int32_t distance = isOutside ? 0 : (spotIndex - market.currentSpotIndex + spotsCount) % spotsCount;
  market.currentSpotIndex = spotIndex;
  if (distance > 1 && player().virtualStore.PayCoins(distance - 1, false) != VirtualStoreResponse::OK) return false;
  player().virtualStore.AddCoins(std::exchange(market.spots[spotIndex].coins, 0));
  return true;
}

bool AIMovePerformer::performeMove_fishmarket_SmallColonist(AIFishmarketMoveInfo& info, int32_t deepLevel) {
  const int32_t place = placeForRecruit(false);
  const bool hasTool = player().virtualStore.HowManyNoVirtualResourcesOfType(AIResourceType::Tool) > 0;
  const AIResourceType price = hasTool ? AIResourceType::Tool : AIResourceType::Food;
  if (player().colonists.ColonistInInventory() == 0 || place == -1 ||
      pay({{price, 1}}, 0, deepLevel) != VirtualStoreResponse::OK) {
    return false;
  }
  const int32_t colonist = player().colonists.PlaceColonistOnMap(place, player().virtualStore);
  info.DetailedMoveInfo = AIFishmarketSmallColonistMoveDetailedInfo{price, colonist};
  return true;
}

}  // namespace game::ai
