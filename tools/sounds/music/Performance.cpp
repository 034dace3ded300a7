#include "tools/sounds/music/Performance.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>
#include <string>

#include "tools/sounds/music/Harmony.h"

namespace sounds {
namespace {

/// Seconds of silence at the beginning, while the program fades the music in.
constexpr double Entrance = 2.5;

/// The relative length of the bars in a phrase. The last one is longer, as if to take a breath.
constexpr double Pace[] = {1, 0.98, 0.985, 1.035};
constexpr size_t BarsInPhrase = std::size(Pace);
/// The relative length of the last bars of a piece.
constexpr double Slowing[] = {1.04, 1.1, 1.25};
/// How much louder than the average the middle of a phrase is, and how much softer its ends are.
constexpr double Swell = 0.15;

/// The loudness of the first beat of a bar, relative to the other beats.
constexpr double Accent = 1.25;
/// The factor for the loudness of the accompaniment in sections without a tune.
constexpr double Alone = 1.6;
/// Seconds between the notes of a chord, which are plucked one after the other.
constexpr double Roll = 0.035;

bool isBlownOrBowed(Player player) {
  switch (player) {
    case Player::Flute:
    case Player::Recorder:
    case Player::Panpipe:
    case Player::Oboe:
    case Player::Clarinet:
    case Player::Cello:
    case Player::Strings:
      return true;
    default:
      return false;
  }
}

std::vector<std::string> wordsOf(std::string_view text) {
  std::istringstream stream{std::string(text)};
  return {std::istream_iterator<std::string>(stream), {}};
}

std::vector<std::string> barsOf(std::string_view tune) {
  std::istringstream stream{std::string(tune)};
  std::vector<std::string> bars;
  for (std::string bar; std::getline(stream, bar, '|');) bars.push_back(bar);
  return bars;
}

class Performance {
public:
  explicit Performance(const Piece& piece) : piece(piece) {
    std::vector<std::string> names;
    for (const auto& section : piece.Sections) {
      for (auto& name : wordsOf(section.Chords)) names.push_back(std::move(name));
    }
    chords = LeadVoices(names);
    setPace();
    size_t bar = 0;
    for (const auto& section : piece.Sections) {
      const size_t end = bar + wordsOf(section.Chords).size();
      for (const auto& tune : section.Tunes) playTune(tune, bar, end, section.Loudness);
      const double behind = section.Loudness * (section.Tunes.empty() ? Alone : 1);
      for (const auto& figure : section.Behind) playFigure(figure, bar, end, behind);
      bar = end;
    }
  }

  std::vector<Tone> Tones;

private:
  void setPace() {
    double time = Entrance;
    for (size_t bar = 0; bar < chords.size(); ++bar) {
      starts.push_back(time);
      const size_t left = chords.size() - bar;
      const double pace = left <= std::size(Slowing) ? Slowing[std::size(Slowing) - left] : Pace[bar % BarsInPhrase];
      time += piece.Beat * piece.BeatsInBar * pace;
    }
    starts.push_back(time);
  }

  double timeOf(size_t bar, double beat) const {
    // A note of the last bar may end after the bar.
    const size_t last = std::min(bar + static_cast<size_t>(beat / piece.BeatsInBar), chords.size() - 1);
    const double part = beat / piece.BeatsInBar - static_cast<double>(last - bar);
    return starts[last] + part * (starts[last + 1] - starts[last]);
  }

  double hand(double reach) { return reach * (2. * random() / std::minstd_rand::max() - 1); }

  void add(Player player, size_t bar, double beat, double beats, int key, double loudness, double delay = 0) {
    const double at = timeOf(bar, beat);
    const double phrase = (static_cast<double>(bar % BarsInPhrase) + beat / piece.BeatsInBar) / BarsInPhrase;
    const double swell = 1 + Swell * (2 * std::sin(std::numbers::pi * phrase) - 1);
    Tones.push_back({player, at + delay + hand(0.008), timeOf(bar, beat + beats) - at, key + piece.Key,
                     loudness * swell * (1 + hand(0.06))});
  }

  void playTune(const Tune& tune, size_t bar, size_t end, double strength) {
    const bool sings = isBlownOrBowed(tune.Plays);
    for (const auto bars = barsOf(tune.Notes); const auto& notes : bars) {
      double beat = 0;
      for (const auto& word : wordsOf(notes)) {
        const auto colon = word.find(':');
        const double beats = std::stod(word.substr(colon + 1));
        if (word[0] != '-') {
          const bool endsPhrase = beat + beats == piece.BeatsInBar && bar % BarsInPhrase == BarsInPhrase - 1;
          const double held = sings ? (endsPhrase ? 0.85 : 0.98) : 1.4;
          add(tune.Plays, bar, beat, beats * held, NoteNumberOf(word.substr(0, colon)) + 12 * tune.Octaves,
              strength * tune.Loudness);
        }
        beat += beats;
      }
      if (beat != piece.BeatsInBar) throw std::runtime_error(notes + " is no bar");
      ++bar;
    }
    if (bar != end) throw std::runtime_error(std::string(tune.Notes) + " has not the bars of its chords");
  }

  void playFigure(const Figure& figure, size_t start, size_t end, double strength) {
    const auto bars = wordsOf(figure.Beats);
    for (size_t bar = start; bar < end; ++bar) {
      const auto& beats = bars[(bar - start) % bars.size()];
      if (static_cast<int>(beats.size()) != piece.BeatsInBar) throw std::runtime_error("No bar is " + beats);
      for (size_t beat = 0; beat < beats.size(); ++beat) {
        const double loudness = strength * figure.Loudness * (beat == 0 ? Accent : 1);
        if (beats[beat] == '*') {
          for (int voice = 1; voice < 4; ++voice) playVoice(figure.Plays, bar, beat, voice, loudness, Roll * voice);
        } else if (beats[beat] != '-') {
          playVoice(figure.Plays, bar, beat, beats[beat] - '0', loudness);
        }
      }
    }
  }

  void playVoice(Player player, size_t bar, size_t beat, int voice, double loudness, double delay = 0) {
    const int key = chords[bar].at(voice);
    const double beats = piece.BeatsInBar - static_cast<double>(beat);
    if (!isBlownOrBowed(player)) {
      // The last chord lasts a bar longer.
      const double ringing = bar + 1 == chords.size() ? piece.BeatsInBar : 0;
      return add(player, bar, beat, beats + ringing, key, loudness, delay);
    }
    // If a blown or bowed instrument has the same key again, the last tone goes on instead.
    const auto before = std::find_if(Tones.rbegin(), Tones.rend(), [&](const Tone& tone) {
      return tone.Plays == player && tone.Key == key + piece.Key;
    });
    const double at = timeOf(bar, beat);
    if (before != Tones.rend() && std::abs(before->At + before->Length - at) < 0.05) {
      before->Length = timeOf(bar, beat + beats) - before->At;
    } else {
      add(player, bar, beat, beats, key, loudness);
    }
  }

  const Piece& piece;
  std::vector<Chord> chords;
  /// The beginnings of all bars and the end of the last one, in seconds.
  std::vector<double> starts;
  std::minstd_rand random{7};
};

}  // namespace

std::vector<Tone> Perform(const Piece& piece) {
  auto tones = std::move(Performance(piece).Tones);
  std::ranges::stable_sort(tones, {}, &Tone::At);
  return tones;
}

}  // namespace sounds
