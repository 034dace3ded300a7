#include "game/rules/forum/NoviusSystem.h"

namespace game {

void NoviusSystem::LowerCost(Entity, std::vector<CostData>&) {}

}  // namespace game
