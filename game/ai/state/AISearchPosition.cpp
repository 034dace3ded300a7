#include "game/ai/state/AISearchPosition.h"

#include <algorithm>

#include "game/ai/state/RoundsToEnd.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game::ai {
namespace {

int32_t depthOf(PlayerType level, int32_t roundsToEnd, bool withFishMarket) {
  const int32_t depth = level == PlayerType::AIEasy     ? std::min(roundsToEnd, 2)
                        : level == PlayerType::AIMedium ? std::min(2 * roundsToEnd, 3)
                                                        : std::min(roundsToEnd, 4);
  return withFishMarket ? std::min(depth, 3) : depth;
}

}  // namespace

AISearchPosition::AISearchPosition(const ReadableGame& gameModel, int32_t playerId, PlayerType level)
    : Model(gameModel),
      Cards(gameModel),
      Rules(gameModel, AISearchLimits::Of(level)),
      aiLevel(level),
      mainPlayer(playerId),
      howManyRoundsToEnd(EstimateRoundsToEnd(gameModel)),
      howDeepSearchGlobal(depthOf(level, howManyRoundsToEnd, Rules.FishMarketEnabled())),
      GameState(gameModel, Cards, Rules, playerId),
      PlayerStates(GameState.board.playersCount) {
  const int32_t partner = gameModel.GetSystem<PlayersSystem>().GetPartnersId(playerId);
  for (const int32_t player : {playerId, partner}) {
    if (player != -1) PlayerStates.at(player) = std::make_unique<AIPlayerState>(gameModel, player, Cards, GameState);
  }
  // Throws if no player is expected to act, as in a damaged saved game.
  Current = PlayerStates.at(playerId).get();
}

}  // namespace game::ai
