#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Exchanging goods one for one.
class ExchangeGoodsSystem : public ActionSystem<ExchangeGoodsE, ExchangeGoodsA> {
public:
  Entity CreateExchangeGoodsExpected(int32_t playerId, GoodType goodToReceiveFromExchange,
                                     GoodType goodToHandOverInExchange, int32_t maxExchangedGoodsCount);
};

}  // namespace game
