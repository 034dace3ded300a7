#pragma once

#include <string_view>
#include <vector>

namespace sounds {

enum class Player {
  Guitar,
  Harp,
  Dulcimer,
  Flute,
  Recorder,
  Panpipe,
  Oboe,
  Clarinet,
  Cello,
  Strings,
  Plucked,
  Drum,
  Tambourine
};

/// Notes with their beats, "a4:3 f#5:1"; "-" is a rest. "|" ends a bar.
struct Tune {
  Player Plays;
  std::string_view Notes;
  /// So many octaves higher than written.
  int Octaves = 0;
  double Loudness = 1;
};

/// What of a chord is played on each beat of a bar: 0 is its bass, 1 to 3 are the notes above it from the lowest up,
/// "*" are these three together. Bars follow one another, and begin again.
struct Figure {
  Player Plays;
  std::string_view Beats;
  double Loudness = 0.55;
};
using Band = std::vector<Figure>;

struct Section {
  /// One for each bar, such as "F#m7" or "C/E".
  std::string_view Chords;
  std::vector<Tune> Tunes;
  Band Behind;
  /// Of all who play, beside the other sections.
  double Loudness = 1;
};

struct Piece {
  std::string_view Name;
  /// Semitones that it sounds higher than it is written.
  int Key;
  /// In seconds.
  double Beat;
  int BeatsInBar;
  std::vector<Section> Sections;
  /// Of its loudest moment, so that all pieces are equally loud on the whole, and those of the menu a little louder.
  double Loudness;
  /// Seconds until the next piece: whoever thinks about a move also likes to hear nothing.
  double Silence = 0;
};

/// What plays behind the menu and the game.
std::vector<Piece> Pieces();

}  // namespace sounds
