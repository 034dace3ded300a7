#include "game/rules/fishmarket/FishMarketSystem.h"

namespace game {

void FishMarketSystem::SetupFishMarket() {}

void FishMarketSystem::InitActionsAtBegginingOfTheGame() {}

}  // namespace game
