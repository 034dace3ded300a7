#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Mercator: choosing a good to buy or to sell.
class TradeSystem : public ActionSystem<TradeE, TradeA> {
public:
  Entity CreateTradeExpected(int32_t playerId, int32_t maxGoodsCount, PersonalityType sourcePersonalityType,
                             TradeActionType tradeActionType, bool skippable);
};

}  // namespace game
