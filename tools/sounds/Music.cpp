#include "tools/sounds/Music.h"

#include <cmath>
#include <random>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "tools/sounds/Recording.h"

namespace sounds {
namespace {

using enum Instrument;

/// Six beats to a bar. A tune lists notes with their beats, "-" is a rest; chords stand one to a bar, their notes from
/// the lowest up.
struct Section {
  std::string_view Tune;
  std::string_view Chords;
  Instrument Voice = Lyre;
};

struct Piece {
  std::string_view Name;
  double Beat;
  std::vector<Section> Sections;
};

/// Which notes of the chord the accompaniment plays on the beats of a bar. It changes from bar to bar.
constexpr int Figures[][6] = {{0, 1, 2, 3, 2, 1}, {0, 2, 1, 3, 1, 2}, {0, 1, 3, 2, 3, 1}, {0, 1, 2, 3, -1, 2}};

constexpr std::string_view Calm = "d3a3d4f4 c3g3c4e4 d3a3d4f4 a2e3a3c4";
constexpr std::string_view Home = "d3a3d4f4 c3g3c4e4 d3a3d4f4 a2e3a3c4 f2c3a3c4 c3g3c4e4 g2d3g3b3 d3a3d4f4";
constexpr std::string_view Away = "f2c3a3c4 c3g3c4e4 d3a3d4f4 a2e3a3c4 f2c3a3c4 g2d3g3b3 a2e3a3c4 d3a3d4f4";

constexpr std::string_view Asking =
    "a4:3 d5:2 e5:1  e5:3 d5:1 c5:2  d5:4 a4:2  c5:3 b4:1 a4:2  a4:2 c5:1 f5:3  e5:3 d5:1 c5:2  b4:3 d5:2 b4:1  a4:6";
constexpr std::string_view Answering =
    "a4:3 d5:2 e5:1  g5:3 e5:1 c5:2  f5:3 e5:1 d5:2  e5:4 c5:2  a4:2 c5:1 f5:3  e5:2 d5:1 e5:3  d5:3 b4:2 c5:1  d5:6";
constexpr std::string_view Travelling =
    "f5:3 g5:1 a5:2  g5:4 e5:2  f5:3 e5:1 d5:2  e5:6  c5:2 d5:1 f5:3  g5:3 f5:1 d5:2  e5:3 c5:2 e5:1  d5:6";

constexpr std::string_view Evening = "a2e3a3c4 g2d3g3b3 f2c3f3a3 e2b2e3g3 a2e3a3c4 d3a3d4f4 e2b2e3g3 a2e3a3c4";
constexpr std::string_view Water = "f2c3f3a3 g2d3g3b3 a2e3a3c4 a2e3a3c4 d3a3d4f4 c3g3c4e4 e2b2e3g3 a2e3a3c4";
constexpr std::string_view Resting =
    "e5:4 c5:2  d5:4 b4:2  c5:3 b4:1 a4:2  b4:6  c5:2 d5:1 e5:3  f5:3 e5:1 d5:2  e5:3 d5:2 b4:1  a4:6";
constexpr std::string_view Rowing =
    "a4:2 c5:1 f5:3  g5:3 d5:3  e5:4 c5:2  a4:4 -:2  f5:3 e5:1 d5:2  e5:3 g4:3  b4:2 c5:1 d5:3  c5:2 b4:1 a4:3";

const Piece Pieces[] = {
    {"Harbour",
     0.42,
     {{"", Calm},
      {Asking, Home},
      {Answering, Home},
      {Travelling, Away, Flute},
      {"", Calm},
      {Asking, Home, Flute},
      {Travelling, Away},
      {Answering, Home},
      {"", "d3a3d4f4 a2e3a3c4 d3a3d4a4"}}},
    {"Evening",
     0.47,
     {{"", "a2e3a3c4 g2d3g3b3 f2c3f3a3 e2b2e3g3"},
      {Resting, Evening, Flute},
      {Rowing, Water},
      {Resting, Evening},
      {"", "a2e3a3c4 d3a3d4f4"},
      {Rowing, Water, Flute},
      {Resting, Evening},
      {"", "f2c3f3a3 e2b2e3g3 a2e3a3e4"}}},
};

constexpr Room Atrium{2.2, 0.5};

/// Of a name such as "a4", which is 440 Hertz.
double pitchOf(std::string_view name) {
  constexpr int Steps[] = {9, 11, 0, 2, 4, 5, 7};
  return 440 * std::exp2((Steps[name[0] - 'a'] - 9) / 12. + (name[1] - '4'));
}

/// Plays the sections one after the other, as evenly as a hand does.
class Player {
public:
  explicit Player(double beat) : beat(beat) {}

  void Play(const Section& section) {
    playTune(section);
    std::istringstream chords{std::string(section.Chords)};
    for (std::string chord; chords >> chord; ++bar) playChord(chord);
  }

  std::vector<Note> Notes;

private:
  double hand(double reach) { return reach * (static_cast<double>(random()) / 0x7fff'ffff * 2 - 1); }

  void add(Instrument voice, double at, std::string_view name, double length, double loudness, double side) {
    Notes.push_back({voice, at * beat + 0.05 + hand(0.012), pitchOf(name), length, loudness * (1 + hand(0.12)), side});
  }

  void playTune(const Section& section) {
    std::istringstream tune{std::string(section.Tune)};
    double at = 6. * bar;
    for (std::string word; tune >> word;) {
      const auto colon = word.find(':');
      const double beats = std::stod(word.substr(colon + 1));
      if (word[0] != '-' && section.Voice == Flute) add(Flute, at, word, beats * beat, 0.2, 0.15);
      if (word[0] != '-' && section.Voice == Lyre) add(Lyre, at, word, 3.5, 0.62, 0.15);
      at += beats;
    }
  }

  void playChord(const std::string& chord) {
    const auto& figure = Figures[bar % std::size(Figures)];
    for (int step = 0; step < 6; ++step) {
      if (figure[step] < 0) continue;
      const auto name = chord.substr(2 * figure[step], 2);
      add(Lyre, 6. * bar + step, name, 4, step == 0 ? 0.5 : 0.3, -0.25);
    }
  }

  double beat;
  int bar = 0;
  std::minstd_rand random{7};
};

}  // namespace

void RecordMusic(const std::filesystem::path& folder) {
  for (const auto& piece : Pieces) {
    Player player(piece.Beat);
    for (const auto& section : piece.Sections) player.Play(section);
    Record(player.Notes, Atrium, 0.6, folder / (std::string(piece.Name) + ".ogg"));
  }
}

}  // namespace sounds
