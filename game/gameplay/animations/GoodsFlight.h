#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class AnimationsManager;
struct ShownAction;

/// Lets a good fly from a position on the board to a player's panel. `place` is its number among goods that start
/// together: each of them arrives a little later than the one before.
void FlyToPlayer(AnimationsManager& stage, int32_t player, GoodType good, const glm::vec3& from, size_t place = 0);
/// Lets coins rise from a province or a trading post, or from the map's own sign for any other entity. If an opponent
/// gets them, a coin flies on to his panel.
void PayOut(AnimationsManager& stage, const ShownAction& action, Entity payer, int32_t coins);
/// Lets goods fly to a player's panel: from his cities in the province that produce them, or otherwise from the middle
/// of the province.
void FlyFromProvince(AnimationsManager& stage, int32_t player, const std::vector<GoodTypeWithQuantity>& goods,
                     Entity province);

}  // namespace game
