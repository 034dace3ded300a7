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

namespace game {

void AddGoodsStates(InputStates& states) {
  states.Add<BuyStartingGoodsState>("BuyStartingGoodsState");
  states.Add<ExchangeGoodsState>("ExchangeGoodsState");
  states.Add<GainGoodsState>("GainGoodsState");
  states.Add<MinusDenariusState>("MinusDenariusState");
  states.Add<PayGoodsState>("PayGoodsState");
  states.Add<PrefectGainCoinState>("PrefectGainCoinState");
  states.Add<SelectGoodFromListToGainState>("SelectGoodFromListToGainState");
  states.Add<SelectGoodFromListToPayState>("SelectGoodFromListToPayState");
  states.Add<SelectProvinceToGainGoodState>("SelectProvinceToGainGoodState");
  states.Add<SellOrKeepGoodsState>("SellOrKeepGoodsState");
  states.Add<SpecialistCardState>("SpecialistCardState");
  states.Add<TradeState>("TradeState");
  states.Add<TriggerProductionInAProvinceState>("TriggerProductionInAProvinceState");
}

}  // namespace game
