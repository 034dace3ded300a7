#include "game/ai/state/AIGameState.h"

#include "game/rules/timeline/TimelineSystem.h"

namespace game::ai {

AIGameState::AIGameState(const ReadableGame& gameModel, const AICardsHelper& cards, const AIGameRules& rules,
                         int32_t playerId)
    : GameRules(&rules),
      turnNumber(gameModel.GetSystem<TimelineSystem>().GetPlayerTurnNumber(playerId)),
      board(gameModel, playerId),
      aiCardBank(gameModel, cards),
      ForumTileBank(gameModel, rules),
      FishMarket(gameModel, rules, playerId) {}

void AIGameState::CopySomeOfTheElements(const AIGameState& from) {
  turnNumber = from.turnNumber;
  board.CopySomeOfTheElements(from.board);
  aiCardBank.CopySomeOfElements(from.aiCardBank);
  ForumTileBank.CopySomeOfTheElements(from.ForumTileBank);
  FishMarket = from.FishMarket;
}

}  // namespace game::ai
