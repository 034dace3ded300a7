#pragma once

#include <memory>

#include "game/windows/samples/Samples.h"

namespace game {

class GameModel;

/// Makes the game of a sample, at the decision that it names. AI players play each game once; later calls repeat its
/// moves. Throws if no game leads to that decision.
std::unique_ptr<GameModel> MakeSampleGame(const SampleGame& wanted);

}  // namespace game
