#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class AnimationsManager;
struct ShownAction;

/// Lets a good fly from a position in the world to a player's panel.
void FlyToPlayer(AnimationsManager& stage, int32_t player, GoodType good, const glm::vec3& from);
/// Shows coins that rise from `payer`, a province or a trading post. For any other entity, they rise from the sign with
/// the coins that every Prefect gets on this map. If an opponent gets the coins, a coin then flies to his panel.
void PayOut(AnimationsManager& stage, const ShownAction& action, Entity payer, int32_t coins);
/// Lets goods fly to a player's panel: one picture from each of his cities that has made some of them, and one from the
/// province's sign for each good that no city has made.
void FlyFromProvince(AnimationsManager& stage, int32_t player, std::vector<GoodTypeWithQuantity> goods,
                     Entity province);

}  // namespace game
