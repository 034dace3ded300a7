#pragma once

namespace sounds {

enum class Instrument { Lyre, Bell, Coin, Wood, Table, Stone, Parchment };

/// One sound of an instrument. Times are seconds, the pitch is in Hertz.
struct Note {
  Instrument Voice;
  double At;
  double Pitch;
  double Length;
  double Loudness;
  /// The place in the stereo sound, from -1 (left) to 1 (right).
  double Side = 0;
};

}  // namespace sounds
