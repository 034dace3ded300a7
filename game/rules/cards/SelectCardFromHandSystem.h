#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Playing a card from the hand.
class SelectCardFromHandSystem : public ActionSystem<SelectCardFromHandE, SelectCardFromHandA> {
public:
  Entity CreateSelectCardFromHandExpected(int32_t playerId, PersonalityType personalitySource);
};

}  // namespace game
