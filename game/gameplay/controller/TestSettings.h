#pragma once

#include <memory>

#include "game/foundation/TestSettings_core.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/NewGameData.h"

namespace game {

struct TestSettings : TestSettings_core {
  static NewGameData GetTestGameData();
};

/// What is played where the scene of a game is opened without one: scene.Service<TestGame>().
class TestGame {
public:
  void Open() {
    model = std::make_unique<GameModel>(TestSettings::GetTestGameData());
    model->SetThisInstanceAsCurrent();
  }

private:
  std::unique_ptr<GameModel> model;
};

}  // namespace game
