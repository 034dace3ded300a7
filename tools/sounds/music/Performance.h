#pragma once

#include <vector>

#include "tools/sounds/music/Score.h"

namespace sounds {

/// One note as a musician plays it. Times are seconds.
struct Tone {
  Player Plays;
  double At;
  double Length;
  /// The MIDI note number: 60 is c4.
  int Key;
  /// The loudness relative to a plain note, which has 1.
  double Loudness;
};

/// Plays a piece as musicians do: phrases swell and breathe, and the end slows down. The tones are sorted by time.
std::vector<Tone> Perform(const Piece& piece);

}  // namespace sounds
