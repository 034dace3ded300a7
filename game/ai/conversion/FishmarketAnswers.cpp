#include <algorithm>

#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/ai/records/EnumsAI.h"
#include "game/rules/model/Expected.h"

// How AIVertexToLogicMoveConverter makes the planned steps on the fish market, one spot after the other.

namespace game::ai {

/// The planned step on the fish market that is under way. Null before the first step and after the last one.
const AIFishmarketMoveInfo* AIVertexToLogicMoveConverter::fishmarketStep() const {
  const auto& steps = move.FishmarketDetailedInfos;
  return fishMarketMove >= 0 && fishMarketMove < static_cast<int32_t>(steps.size()) ? &steps[fishMarketMove] : nullptr;
}

ActionStatus AIVertexToLogicMoveConverter::MoveTokenOnFishmarket() {
  const int32_t spotBefore = fishmarketStep() ? fishmarketStep()->SpotIndex : -1;
  // The two actions of a spot on the mountain market need only one move of the token.
  do {
    ++fishMarketMove;
  } while (fishmarketStep() && fishmarketStep()->SpotIndex == spotBefore);
  return fishmarketStep() ? turn.Answer(MoveTokenOnFishMarketA{fishmarketStep()->SpotIndex, 0}) : turn.Skip();
}

ActionStatus AIVertexToLogicMoveConverter::TriggerFishMarketAction() {
  if (selectedMarketAction) ++fishMarketMove;
  if (!fishmarketStep()) return turn.Skip();
  selectedMarketAction = true;
  return turn.Answer(SelectFishMarketActionA{
      EnumsAI::ConvertToActionIndex(fishmarketStep()->action, position.Rules.FishMarketType())});
}

ActionStatus AIVertexToLogicMoveConverter::payChosenGood() {
  const auto* const small = details<AIFishmarketSmallColonistMoveDetailedInfo>();
  return small ? turn.Answer(SelectGoodFromListToPayA{EnumsAI::GetGood(small->ResourceType)})
               : turn.AnswerWithFirstAccepted();
}

ActionStatus AIVertexToLogicMoveConverter::changeBuyCard() {
  const auto* const bank = details<AICardBankTransactionDetails>();
  return bank && bank->fishmarketForumCombo ? turn.Answer(ChangeBuyCardFromBankA{}) : turn.Skip();
}

bool AIVertexToLogicMoveConverter::isMarketOver() const {
  return move.FishmarketDetailedInfos.empty() || hasBegunCard;
}

/// Whether the action of the present step has begun: the move of the token and the price in fish are paid.
bool AIVertexToLogicMoveConverter::isAtCounter() const {
  return selectedMarketAction && !turn.Expects<SelectFishMarketActionE>() && !turn.Expects<PayGoodsE>();
}

}  // namespace game::ai
