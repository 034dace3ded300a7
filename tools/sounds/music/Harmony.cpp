#include "tools/sounds/music/Harmony.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <set>
#include <stdexcept>

namespace sounds {
namespace {

struct Kind {
  std::string Name;
  /// The notes of the chord, in semitones above its root.
  std::set<int> Notes;
};

const Kind Kinds[] = {{"", {0, 4, 7}},         {"m", {0, 3, 7}},        {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
                      {"maj7", {0, 4, 7, 11}}, {"m7b5", {0, 3, 6, 10}}, {"sus4", {0, 5, 7}},  {"sus2", {0, 2, 7}}};

constexpr int Octave = 12;
constexpr int LowestBass = 40;
constexpr int HighestBass = 51;
constexpr int Lowest = 52;
constexpr int Highest = 67;
constexpr int Middle = 63;

/// All sets of notes with which a chord can be played.
std::vector<Chord> layOut(const std::string& name) {
  const auto slash = name.find('/');
  const size_t rootLength = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
  const int root = NoteNumberOf(name.substr(0, rootLength));
  const int bass = slash == std::string::npos ? root : NoteNumberOf(name.substr(slash + 1));
  const auto kind = std::ranges::find(Kinds, name.substr(rootLength, slash - rootLength), &Kind::Name);
  if (kind == std::end(Kinds)) throw std::runtime_error("There is no chord " + name);

  std::set<int> wanted;
  for (const int step : kind->Notes) wanted.insert((root + step) % Octave);
  std::vector<int> keys;
  for (int key = Lowest; key <= Highest; ++key) {
    if (wanted.contains(key % Octave)) keys.push_back(key);
  }
  std::vector<Chord> found;
  for (int low = LowestBass; low <= HighestBass; ++low) {
    if (low % Octave != bass) continue;
    for (size_t a = 0; a < keys.size(); ++a) {
      for (size_t b = a + 1; b < keys.size(); ++b) {
        for (size_t c = b + 1; c < keys.size() && keys[c] - keys[a] <= Octave + 2; ++c) {
          const Chord chord{low, keys[a], keys[b], keys[c]};
          std::set<int> heard{bass};
          for (const int key : chord) heard.insert(key % Octave);
          if (std::ranges::includes(heard, wanted) && chord[1] - low >= 5) found.push_back(chord);
        }
      }
    }
  }
  return found;
}

/// The cost of a change from one chord to the next: how far the voices move, and more for parallel octaves and fifths,
/// or if all voices move in one direction.
double costOf(const Chord& before, const Chord& after) {
  if (before == after) return 0;
  Chord steps;
  for (size_t i = 0; i < steps.size(); ++i) steps[i] = after[i] - before[i];
  double cost = 0.3 * std::abs(steps[0]);
  for (size_t high = 1; high < steps.size(); ++high) {
    cost += std::abs(steps[high]);
    for (size_t low = 0; low < high; ++low) {
      const int distance = (after[high] - after[low]) % Octave;
      const bool goAlong = steps[high] * steps[low] > 0 && (before[high] - before[low]) % Octave == distance;
      if (goAlong && (distance == 0 || distance == 7)) cost += 9;
    }
  }
  const auto rises = std::ranges::count_if(steps, [](int step) { return step > 0; });
  const auto falls = std::ranges::count_if(steps, [](int step) { return step < 0; });
  return cost + (rises == 4 || falls == 4 ? 8 : 0);
}

}  // namespace

int NoteNumberOf(const std::string& name) {
  constexpr int Steps[] = {9, 11, 0, 2, 4, 5, 7};
  const int letter = std::tolower(name.at(0)) - 'a';
  if (letter < 0 || letter >= 7) throw std::runtime_error("There is no note " + name);
  const bool isSharp = name.size() > 1 && name[1] == '#';
  const bool isFlat = name.size() > 1 && name[1] == 'b';
  const auto octave = name.substr(isSharp || isFlat ? 2 : 1);
  const int key = Steps[letter] + isSharp - isFlat;
  return octave.empty() ? (key + Octave) % Octave : key + Octave * (std::stoi(octave) + 1);
}

std::vector<Chord> LeadVoices(const std::vector<std::string>& chordNames) {
  struct Way {
    Chord Last;
    double Cost;
    size_t Before;
  };
  std::vector<std::vector<Way>> ways;
  for (const auto& name : chordNames) {
    std::vector<Way> next;
    for (const auto& chord : layOut(name)) {
      Way best{chord, ways.empty() ? 0 : std::numeric_limits<double>::max(), 0};
      for (size_t i = 0; !ways.empty() && i < ways.back().size(); ++i) {
        const double cost = ways.back()[i].Cost + costOf(ways.back()[i].Last, chord);
        if (cost < best.Cost) best = {chord, cost, i};
      }
      best.Cost += 0.1 * std::abs(chord[3] - Middle);
      next.push_back(best);
    }
    if (next.empty()) throw std::runtime_error("Four voices cannot play " + name);
    ways.push_back(std::move(next));
  }
  std::vector<Chord> chords(chordNames.size());
  if (ways.empty()) return chords;
  size_t place = std::ranges::min_element(ways.back(), {}, &Way::Cost) - ways.back().begin();
  for (size_t i = chordNames.size(); i-- > 0; place = ways[i][place].Before) chords[i] = ways[i][place].Last;
  return chords;
}

}  // namespace sounds
