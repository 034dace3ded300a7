/*
 * Maps decisions about goods and coins to the input states that handle them. A state can serve
 * several decisions, and one decision can lead to different states. A new state for goods must be
 * registered here under the expected actions it answers.
 */
#include "game/gameplay/states/goods/AddGoodsStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/goods/BuyStartingGoodsState.h"
#include "game/gameplay/states/goods/ExchangeGoodsState.h"
#include "game/gameplay/states/goods/GainGoodsState.h"
#include "game/gameplay/states/goods/MinusDenariusState.h"
#include "game/gameplay/states/goods/PayGoodsState.h"
#include "game/gameplay/states/goods/PrefectGainCoinState.h"
#include "game/gameplay/states/goods/SelectGoodFromListToGainState.h"
#include "game/gameplay/states/goods/SelectGoodFromListToPayState.h"
#include "game/gameplay/states/goods/SelectProvinceToGainGoodState.h"
#include "game/gameplay/states/goods/SellOrKeepGoodsState.h"
#include "game/gameplay/states/goods/SpecialistCardState.h"
#include "game/gameplay/states/goods/TradeState.h"
#include "game/gameplay/states/goods/TriggerProductionInAProvinceState.h"
#include "game/rules/model/Expected.h"

namespace game {

void AddGoodsStates(InputStates& states) {
  states.Add<BuyStartingGoodsState, BuyStartingGoodsE>();
  states.Add<ExchangeGoodsState, ExchangeGoodsE>();
  states.Add<GainGoodsState, GainGoodE>();
  // TradeE is registered twice: here together with the forum tile type MinusDenarius, and below
  // for TradeState without a tile. Both entries are needed to tell the two kinds of trade apart.
  states.Add<MinusDenariusState>(engine::ComponentTypes::Of<TradeE>(), ForumTileType::MinusDenarius);
  // Payments in goods and in coins share one state.
  states.Add<PayGoodsState, PayGoodsE, PayCoinsE>();
  states.Add<PrefectGainCoinState, TriggerGainCoinsFromProvincesE>();
  states.Add<SelectGoodFromListToGainState, SelectGoodFromListToGainE>();
  states.Add<SelectGoodFromListToPayState, SelectGoodFromListToPayE>();
  states.Add<SelectProvinceToGainGoodState, SelectProvinceToGainGoodE>();
  states.Add<SellOrKeepGoodsState, SellOrKeepGoodE>();
  states.Add<SpecialistCardState, ProduceGoodInAllCitiesE>();
  states.Add<TradeState, TradeE, BuyE, SellE>();
  states.Add<TriggerProductionInAProvinceState, TriggerProductionInAProvinceE>();
}

}  // namespace game
