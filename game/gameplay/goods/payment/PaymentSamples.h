#pragma once

namespace game {

class GameModel;
class Samples;

void AddPaymentSamples(Samples& samples);

/// In games of samples: the first player has room for one more good.
void FillStorehouse(GameModel& game);

}  // namespace game
