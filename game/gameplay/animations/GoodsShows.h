#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

// Animations of production, gained goods and trade. Each function starts the animation of one kind of action.

namespace game {

class AnimationsManager;
struct ShownAction;

void ShowProduction(AnimationsManager& stage, const ShownAction& action, const TriggerProductionInAProvinceA& answer);
void ShowChosenGood(AnimationsManager& stage, const ShownAction& action, const SelectGoodFromListToGainA& answer);
void ShowCoinsForColonists(AnimationsManager& stage, const ShownAction& action,
                           const TriggerGainCoinsForColonistsOnBoardA& answer);
void ShowCoinsFromProvinces(AnimationsManager& stage, const ShownAction& action,
                            const TriggerGainCoinsFromProvincesA& answer);
void ShowCoinsForHouses(AnimationsManager& stage, const ShownAction& action,
                        const TriggerGainCoinsPerHousesInProvincesA& answer);
void ShowBonusFood(AnimationsManager& stage, const ShownAction& action, const MoveBonusFoodToNextProvinceA& answer);
void ShowGoodFromRomanCastle(AnimationsManager& stage, const ShownAction& action,
                             const SelectRomanCastleToGetGoodFromA& answer);
void ShowGainedGoods(AnimationsManager& stage, const ShownAction& action, const std::vector<GainGoodA>& answer);

void ShowPurchase(AnimationsManager& stage, const ShownAction& action, const BuyA& answer);
void ShowSale(AnimationsManager& stage, const ShownAction& action, const SellA& answer);
void ShowSaleAtOnce(AnimationsManager& stage, const ShownAction& action, const SellOrKeepGoodA& answer);
void ShowPurchaseFromForumTile(AnimationsManager& stage, const ShownAction& action,
                               const BuyGoodFromForumTileA& answer);
void ShowExchange(AnimationsManager& stage, const ShownAction& action, const std::vector<ExchangeGoodsA>& answer);

}  // namespace game
