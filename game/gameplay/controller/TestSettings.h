#pragma once

#include "game/foundation/TestSettings_core.h"
#include "game/rules/model/NewGameData.h"

namespace game {

struct TestSettings : TestSettings_core {
  static NewGameData GetTestGameData();
};

}  // namespace game
