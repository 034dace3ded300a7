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
  /// How many octaves higher than written the tune is played.
  int Octaves = 0;
  double Loudness = 1;
};

/// An accompaniment: the note of the chord that is played on each beat. 0 is the bass, 1 to 3 are the notes above it
/// from the lowest up, "*" are these three together, "-" is none. The bars are separated by spaces, and are repeated.
struct Figure {
  Player Plays;
  std::string_view Beats;
  double Loudness = 0.55;
};
using Band = std::vector<Figure>;

struct Section {
  /// The chords, one for each bar, such as "F#m7" or "C/E".
  std::string_view Chords;
  std::vector<Tune> Tunes;
  Band Behind;
  /// The loudness relative to the other sections.
  double Loudness = 1;
};

struct Piece {
  std::string_view Name;
  /// How many semitones higher than written the piece is played.
  int Key;
  /// The length of a beat in seconds.
  double Beat;
  int BeatsInBar;
  std::vector<Section> Sections;
  /// The loudness of the loudest moment, in the decibels of LoudnessOf. The values make all pieces equally loud on the
  /// whole, and those of the menu a little louder.
  double Loudness;
  /// Seconds of silence after the piece, since players also like quiet while they think.
  double Silence = 0;
};

/// The music of the menu and of the game.
std::vector<Piece> Pieces();

}  // namespace sounds
