#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

// Animations of actions with cards and forum tiles, and at the fish market. Each function starts the animation of one
// kind of action.

namespace game {

class AnimationsManager;
struct ShownAction;

void ShowPlayedCard(AnimationsManager& stage, const ShownAction& action, const SelectCardFromListA& answer);
void ShowReturnedCards(AnimationsManager& stage, const ShownAction& action, const ReturnCardsToHandA& answer);
void ShowBoughtCards(AnimationsManager& stage, const ShownAction& action, const std::vector<BuyCardsFromBankA>& answer);
void ShowPraefectusOnHisWay(AnimationsManager& stage, const ShownAction& action,
                            const ChangePraefectusMagnusOwnerA& answer);

void ShowForumTileFromBank(AnimationsManager& stage, const ShownAction& action, const SelectForumTileFromBankA& answer);
void ShowForumTileFromList(AnimationsManager& stage, const ShownAction& action, const SelectForumTileFromListA& answer);
void ShowForumTileOfType(AnimationsManager& stage, const ShownAction& action,
                         const SelectForumTileTypeFromListA& answer);
void ShowPlayedForumTile(AnimationsManager& stage, const ShownAction& action, const PlayForumTileA& answer);
void ShowFishMarket(AnimationsManager& stage, const ShownAction& action, const SelectFishMarketActionA& answer);

}  // namespace game
