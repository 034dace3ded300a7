#pragma once

#include <memory>

#include "game/windows/samples/Samples.h"

namespace game {

class GameModel;

/// The game of a sample at its decision. AI players play each game once; from then on it is only repeated.
/// Throws where the game never comes to that decision.
std::unique_ptr<GameModel> MakeSampleGame(const SampleGame& wanted);

}  // namespace game
