#include "game/gameplay/controller/StatesOfExpected.h"

#include <algorithm>
#include <vector>

#include "game/rules/model/Expected.h"

namespace game {

namespace {

struct StateOfKinds {
  std::string_view State;
  std::vector<engine::ComponentType> Expected;
};

template <typename... Expected>
StateOfKinds row(std::string_view state) {
  return {state, {engine::ComponentTypes::Of<Expected>()...}};
}

}  // namespace

std::string_view StateOfExpected(engine::ComponentType expected) {
  static const std::vector<StateOfKinds> table{
      row<SelectCardFromHandE>("SelectCardFromHandState"),
      row<TriggerMoveColonistsE, MoveColonistsE, ConfirmColonistsMovementE>("MoveColonistsState"),
      row<TradeE, BuyE, SellE>("TradeState"),
      row<ReturnCardsToHandE>("ReturnCardToHandState"),
      row<BuyColonistE, ConfirmBuyColonistE>("BuyColonistState"),
      row<ConfirmEndTurnE>("EndTurnState"),
      row<TriggerProductionInAProvinceE>("TriggerProductionInAProvinceState"),
      row<TriggerGainCoinsFromProvincesE>("PrefectGainCoinState"),
      row<BuildHousesE>("BuildState"),
      row<PlayOtherPlayerDiscardedCardE, SelectCardFromListE>("PlayOtherPlayerDiscardedCardState"),
      row<ProduceGoodInAllCitiesE>("SpecialistCardState"),
      row<BuyCardsFromBankE>("BuyCardState"),
      row<SelectForumTileFromBankE>("SelectForumTileFromBankState"),
      row<PayGoodsE, PayCoinsE>("PayGoodsState"),
      row<SelectGoodFromListToPayE>("SelectGoodFromListToPayState"),
      row<TriggerEndGameE, EndGameFlagE>("TriggerEndGameState"),
      row<TriggerSetupSelectForumTilesE, SelectForumTileFromListE, TriggerForumTileSetupE,
          SelectForumTileTypeFromListE>("SelectFirstForumTileState"),
      row<GainGoodE>("GainGoodsState"),
      row<BuyGoodFromForumTileE>("BuyGoodFromForumTileState"),
      row<SellOrKeepGoodE>("SellOrKeepGoodsState"),
      row<SelectProvinceToGainGoodE>("SelectProvinceToGainGoodState"),
      row<SelectGoodFromListToGainE>("SelectGoodFromListToGainState"),
      row<ExchangeGoodsE>("ExchangeGoodsState"),
      row<SelectCardToReturnE>("SelectCardToReturnState"),
      row<PlayOwnLastPlayedCardE>("PlayOwnLastPlayedCardState"),
      row<BuyStartingGoodsE>("BuyStartingGoodsState"),
      row<ShowHintRuleE>("ShowHintRuleState"),
      row<MoveColonistToHarborCityE>("MoveColonistToHarborCityState"),
      row<MoveColonistsToTradingPostsE>("MoveColonistsToTradingPostState"),
      row<SelectFishMarketActionE, MoveTokenOnFishMarketE>("FishMarketState"),
      row<ChangeBuyCardFromBankE>("ChangeBuyCardFromBankState"),
      row<SuggestCardToPlayE>("SuggestCardToPlayState"),
      row<StartTurnAsAPartnerE>("StartTurnAsPartnerState"),
      row<SelectStartingPlaceForColonistsE>("SelectStartingPlaceForColonistState"),
  };
  const auto found = std::ranges::find_if(
      table, [&](const StateOfKinds& row) { return std::ranges::find(row.Expected, expected) != row.Expected.end(); });
  return found == table.end() ? "" : found->State;
}

}  // namespace game
