/*
 * Builds the lists through which the steps of a move reach the rules. The constructor looks up
 * each system in the world and stores a pointer to it under the interface that the list is for.
 * One object can be in several lists: BuyStartingGoodsSystem is in Actions, AfterAction and
 * UndoResults, so whatever state it keeps is shared by those steps. The lists free nothing and
 * must not be used once the world is gone. A copy of a RuleSystems still points to the systems of
 * the first world, so a copied game needs lists built from its own world.
 */
#include "game/rules/model/RuleSystems.h"

#include "engine/world/World.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/ConfirmBuyColonistSystem.h"
#include "game/rules/board/ConfirmColonistsMoveSystem.h"
#include "game/rules/board/MoveBonusFoodToNextProvinceSystem.h"
#include "game/rules/board/MoveColonistToHarborCitySystem.h"
#include "game/rules/board/MoveColonistsSystem.h"
#include "game/rules/board/MoveColonistsToTradingPostsSystem.h"
#include "game/rules/board/SelectStartingPlaceForColonistsSystem.h"
#include "game/rules/board/TriggerGainCoinsForColonistsOnBoardSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/board/TriggerSetupColonistInTeamPlaySystem.h"
#include "game/rules/cards/BuyCardFromBankSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/ChangeBuyCardFromBankSystem.h"
#include "game/rules/cards/ChangePraefectusMagnusOwnerSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"
#include "game/rules/cards/ReturnCardsToHandSystem.h"
#include "game/rules/cards/SelectCardFromHandSystem.h"
#include "game/rules/cards/SelectCardFromListSystem.h"
#include "game/rules/cards/SelectCardToReturnSystem.h"
#include "game/rules/cards/SelectPersonalitySystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/cards/SuggestCardToPlaySystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/fishmarket/SelectFishMarketActionSystem.h"
#include "game/rules/forum/BuyGoodFromForumTileSystem.h"
#include "game/rules/forum/EmeritusScipioSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"
#include "game/rules/forum/PlayForumTileSystem.h"
#include "game/rules/forum/SelectForumTileFromBankSystem.h"
#include "game/rules/forum/SelectForumTileFromListSystem.h"
#include "game/rules/forum/SelectForumTileTypeFromListSystem.h"
#include "game/rules/forum/ServiusMarcellusSystem.h"
#include "game/rules/forum/SextusPompeiusSystem.h"
#include "game/rules/forum/TriggerForumTileSetupSystem.h"
#include "game/rules/forum/TriggerGainCoinsPerHousesInProvincesSystem.h"
#include "game/rules/forum/TriggerSetupSelectForumTilesSystem.h"
#include "game/rules/goods/BuyStartingGoodsSystem.h"
#include "game/rules/goods/BuySystem.h"
#include "game/rules/goods/ChangeStorehouseSpaceSystem.h"
#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"
#include "game/rules/goods/ExchangeGoodsSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/goods/SelectGoodFromListToPaySystem.h"
#include "game/rules/goods/SelectProvinceToGainGoodSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/goods/SellOrKeepGoodSystem.h"
#include "game/rules/goods/SellSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/goods/TriggerGainGoodsPerHousesInProvincesSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/ChangePlayerTypeSystem.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/CurrentRoundSystem.h"
#include "game/rules/timeline/DetermineGameEndSystem.h"
#include "game/rules/timeline/EndGameFlagSystem.h"
#include "game/rules/timeline/HintRuleSystem.h"
#include "game/rules/timeline/SecretTagsSystem.h"
#include "game/rules/timeline/SelectActionSystem.h"
#include "game/rules/timeline/StartTurnAsAPartnerSystem.h"
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"
#include "game/rules/timeline/TestActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"
#include "game/rules/timeline/TriggerEndGameSystem.h"

namespace game {
namespace {

// Appends the systems to the list in the order of the template arguments, because a fold over the
// comma operator runs from left to right. The caller names Interface first and then the systems. A
// system that does not derive from Interface fails to compile, since its pointer cannot be
// converted. Entries already in the list stay in front, which lets the constructor extend Actions
// step by step. Nothing looks for duplicates, so a system named twice for the same list would be
// in it twice.
template <typename Interface, typename... Systems>
void append(std::vector<Interface*>& list, engine::World& world) {
  (list.push_back(&world.GetSystem<Systems>()), ...);
}

}  // namespace

// The rules are read here once and not kept, so a later change of a rule variant does not reach
// the lists; they have to be built again. Only Actions depends on the variants, the other four
// lists have the same content in each game. Actions has 50 entries without forum tiles, fish
// market and team play, and 50 + 6 + 2 + 4 = 62 with all three.
RuleSystems::RuleSystems(engine::World& world, const RulesDataContainer& rules) {
  // These systems are in the list whatever the rule variants are. That includes some that deal
  // with forum tiles, such as PlayForumTileSystem and BuyGoodFromForumTileSystem, so finding a
  // system here does not tell that its variant is enabled. A new kind of action that no variant
  // controls belongs in this block, at the place where its order fits the rules.
  append<IActionSystemBase,                           //
         SpecialistCardSystem,                        //
         ConfirmEndTurnSystem,                        //
         SwitchParallelTurnsSystem,                   //
         TestActionSystem,                            //
         TriggerMoveColonistsSystem,                  //
         MoveColonistsSystem,                         //
         GainGoodSystem,                              //
         TriggerProductionInAProvinceSystem,          //
         TriggerGainCoinsFromProvincesSystem,         //
         GainCoinsSystem,                             //
         SelectCardFromHandSystem,                    //
         SelectCardFromListSystem,                    //
         SelectPersonalitySystem,                     //
         SelectActionSystem,                          //
         TradeSystem,                                 //
         PayCoinsSystem,                              //
         PayGoodsSystem,                              //
         SellSystem,                                  //
         BuySystem,                                   //
         ReturnCardsToHandSystem,                     //
         BuyColonistSystem,                           //
         ConfirmBuyColonistSystem,                    //
         ConfirmColonistsMoveSystem,                  //
         BuildHousesSystem,                           //
         TriggerEndGameSystem,                        //
         PlayOtherPlayerDiscardedCardSystem,          //
         TriggerGainCoinsForColonistsOnBoardSystem,   //
         BuyCardFromBankSystem,                       //
         ConvertAllGoodsToCoinsSystem,                //
         EndGameFlagSystem,                           //
         PlayOwnLastPlayedCardSystem,                 //
         PlayForumTileSystem,                         //
         BuyGoodFromForumTileSystem,                  //
         SellOrKeepGoodSystem,                        //
         ChangeStorehouseSpaceSystem,                 //
         TriggerGainGoodsPerHousesInProvincesSystem,  //
         TriggerGainCoinsPerHousesInProvincesSystem,  //
         SelectProvinceToGainGoodSystem,              //
         SelectGoodFromListToGainSystem,              //
         ExchangeGoodsSystem,                         //
         SelectGoodFromListToPaySystem,               //
         ChangePraefectusMagnusOwnerSystem,           //
         BuyStartingGoodsSystem,                      //
         ChangePlayerTypeSystem,                      //
         MoveColonistToHarborCitySystem,              //
         HintRuleSystem,                              //
         MoveColonistsToTradingPostsSystem,           //
         MoveBonusFoodToNextProvinceSystem,           //
         SelectRomanCastleToGetGoodFromSystem,        //
         ChangeBuyCardFromBankSystem                  //
         >(Actions, world);
  // The systems for choosing and setting up forum tiles come right behind the common ones, at the
  // indices 50 to 55. Without this variant the list simply goes on with the next block, so there
  // are no null entries to skip.
  if (rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled) {
    append<IActionSystemBase,                   //
           TriggerSetupSelectForumTilesSystem,  //
           SelectForumTileFromListSystem,       //
           TriggerForumTileSetupSystem,         //
           SelectForumTileFromBankSystem,       //
           SelectCardToReturnSystem,            //
           SelectForumTileTypeFromListSystem    //
           >(Actions, world);
  }
  // The helper decides which values of the fish market variant count as enabled, while the other
  // two variants are compared with a single value. The indices of these two systems depend on the
  // block above: 56 and 57 with forum tiles, 50 and 51 without, so no code may rely on a fixed
  // index. MoveTokenOnFishMarketSystem is also in UndoResults, there without any condition.
  if (EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket)) {
    append<IActionSystemBase,             //
           SelectFishMarketActionSystem,  //
           MoveTokenOnFishMarketSystem    //
           >(Actions, world);
  }
  // Team play comes last in Actions, so enabling it does not shift the position of any other
  // system in the list.
  if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) {
    append<IActionSystemBase,                      //
           TriggerSetupColonistInTeamPlaySystem,   //
           SelectStartingPlaceForColonistsSystem,  //
           StartTurnAsAPartnerSystem,              //
           SuggestCardToPlaySystem                 //
           >(Actions, world);
  }

  // Here the order puts ForumTilesSystem and BuildHousesSystem in front of DetermineGameEndSystem.
  // Moving an entry changes which system sees the results of the others when the list is run from
  // the front. BuildHousesSystem and BuyStartingGoodsSystem are the same objects as in Actions,
  // reached through a second interface.
  append<IAfterActionUpdate,      //
         ForumTilesSystem,        //
         BuildHousesSystem,       //
         DetermineGameEndSystem,  //
         SecretTagsSystem,        //
         BuyStartingGoodsSystem   //
         >(AfterAction, world);
  // The entry exists in games without forum tiles, too, although ReadableGame::ForumTilesSystem
  // returns null there. Use that pointer or the rule variant, not this list, to find out whether a
  // game has forum tiles.
  append<IAfterCurrentActionChanged, ForumTilesSystem>(AfterCurrentActionChanged, world);
  // All three triggers are in Actions as well, and ChangePlayerTypeSystem is also among the undo
  // systems below. A new type of undo record needs its system in that last list, or nothing there
  // restores the change. A second system for the same type would do harm where a record holds a
  // difference: if a ColonistsCountChangedResult with a count of 2 were handled twice, the place
  // would be off by 2 after the undo.
  append<ITriggerNewExpectedActionSystem,      //
         PlayForumTileSystem,                  //
         ChangePlayerTypeSystem,               //
         SelectRomanCastleToGetGoodFromSystem  //
         >(Triggers, world);
  // Each type of undo record is handled by exactly one of these systems.
  append<IUndoResult,                          //
         StorehouseSystem,                     //
         AddAndRemoveComponentsSystem,         //
         ForumTilesSystem,                     //
         TimelineSystem,                       //
         GameDataSystem,                       //
         TimelineTruncateSystem,               //
         CurrentRoundSystem,                   //
         DiscardedCardsSystem,                 //
         LuciusFlaviusSystem,                  //
         CardBankSystem,                       //
         SelectActionSystem,                   //
         ColonistHolderSystem,                 //
         SelectCardFromListSystem,             //
         SextusPompeiusSystem,                 //
         EmeritusScipioSystem,                 //
         ServiusMarcellusSystem,               //
         SellOrKeepGoodSystem,                 //
         ConvertAllGoodsToCoinsSystem,         //
         MoveTokenOnFishMarketSystem,          //
         BuyStartingGoodsSystem,               //
         TriggerGainCoinsFromProvincesSystem,  //
         ChangePlayerTypeSystem                //
         >(UndoResults, world);
}

}  // namespace game
