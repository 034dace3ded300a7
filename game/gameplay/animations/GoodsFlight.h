#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class AnimationsManager;
struct ShownAction;

/// Into the panel of that player. Those that start together arrive one after the other.
void FlyToPlayer(AnimationsManager& stage, int32_t player, GoodType good, const glm::vec3& from, size_t place = 0);
/// Coins rise from a province or a trading post, or from the map's own sign where there is none. One of them goes on
/// into the panel of an opponent.
void PayOut(AnimationsManager& stage, const ShownAction& action, Entity payer, int32_t coins);
/// From his cities that make such goods, and the others from the middle of the province.
void FlyFromProvince(AnimationsManager& stage, int32_t player, const std::vector<GoodTypeWithQuantity>& goods,
                     Entity province);

}  // namespace game
