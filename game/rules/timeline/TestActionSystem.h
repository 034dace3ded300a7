#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Expected.h"

namespace game {

/// An action that changes nothing, for tests of the timeline.
class TestActionSystem : public ActionSystem<TestE, TestA> {
public:
  Entity CreateNewTestExpected(int32_t playerId) {
    return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                      TestE{});
  }
};

}  // namespace game
