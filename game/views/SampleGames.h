#pragma once

#include <memory>

#include "game/windows/samples/Samples.h"

namespace game {

class GameModel;

/// Returns a game in which the player has to make the decision that `wanted` describes. AI players play each game once;
/// later calls repeat its moves. Throws if no game leads to such a decision.
std::unique_ptr<GameModel> MakeSampleGame(const SampleGame& wanted);

}  // namespace game
