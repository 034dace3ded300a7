#pragma once

#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;
class Samples;

/// Replaces all goods of the first player by these.
void Stock(ReadableGame& game, const std::vector<GoodTypeWithQuantity>& goods);

void AddTradeSamples(Samples& samples);

}  // namespace game
