#pragma once

#include "engine/world/System.h"

namespace game {

/// The ring of the fish market, its tokens and coins.
class FishMarketSystem : public engine::System {
public:
  void SetupFishMarket();
  void InitActionsAtBegginingOfTheGame();
};

}  // namespace game
