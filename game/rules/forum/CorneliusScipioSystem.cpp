#include "game/rules/forum/CorneliusScipioSystem.h"

namespace game {

void CorneliusScipioSystem::ChangeCardSlotIfNeeded(int32_t, std::vector<GoodTypeWithQuantity>&) {}

}  // namespace game
