#pragma once

#include <boost/container/static_vector.hpp>
#include <vector>

#include "game/ai/records/AIEnums.h"
#include "game/ai/state/AIGameRules.h"

namespace game::ai {

struct FishmarketAction {
  AIFishOperationType operationType;
  /// In fish.
  int32_t cost;
  /// What it gives in coins.
  int32_t coins;
};

struct AIFishMarketSpot {
  /// On the mountain market the big one first.
  boost::container::static_vector<FishmarketAction, 2> actions;
  /// For the next token that stops here.
  int32_t coins = 0;
};

/// How far and how often the moves of one level go along the market.
struct AITreeSearchFishmarketLimits {
  int32_t SpotsAllowedRange;
  int32_t HowManySpotsProceed;
  AIFishOperationCategory Category;
};

/// The ring of the fish market with the player's token. It is empty while the AI decides anything else than a move on
/// it.
class AIFishMarket {
public:
  AIFishMarket(const ReadableGame& gameModel, const AIGameRules& rules, int32_t playerID);

  /// -1 while the token is not on the ring.
  int32_t currentSpotIndex = 0;
  std::vector<AIFishMarketSpot> spots;
};

}  // namespace game::ai
