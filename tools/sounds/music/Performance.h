#pragma once

#include <vector>

#include "tools/sounds/music/Score.h"

namespace sounds {

/// One note as a musician plays it. Times are seconds.
struct Tone {
  Player Plays;
  double At;
  double Length;
  /// 60 is c4.
  int Key;
  /// Beside 1, that of a plain note.
  double Loudness;
};

/// Plays a piece as musicians do: phrases swell and breathe, and the end slows down. Tones come in their order.
std::vector<Tone> Perform(const Piece& piece);

}  // namespace sounds
