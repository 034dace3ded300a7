#include "tools/sounds/Instruments.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <random>
#include <span>

namespace sounds {
namespace {

using Samples = std::vector<float>;

constexpr double Turn = 2 * std::numbers::pi;

/// One way in which a struck body swings.
struct Mode {
  double Pitch;
  double Loudness;
  /// Seconds until it has fallen to a third.
  double Fading;
};

constexpr Mode BellModes[] = {{0.5, 0.3, 1.6},  {1, 1, 1.1},   {1.19, 0.35, 0.8},
                              {1.5, 0.25, 0.6}, {2, 0.4, 0.5}, {2.74, 0.15, 0.25}};
constexpr Mode CoinModes[] = {{1, 0.7, 0.09}, {1.58, 1, 0.12}, {2.24, 0.6, 0.07}, {2.92, 0.3, 0.04}};
constexpr Mode WoodModes[] = {{1, 1, 0.028}, {2.57, 0.4, 0.012}, {4.9, 0.15, 0.005}};
constexpr Mode StoneModes[] = {{1, 1, 0.035}, {1.42, 0.6, 0.03}, {2.1, 0.5, 0.015}, {3.7, 0.3, 0.008}};

class Noise {
public:
  explicit Noise(unsigned kind = 20) : random(kind) {}

  float operator()() { return static_cast<float>(random()) / 0x7fff'ffff * 2 - 1; }

private:
  std::minstd_rand random;
};

size_t count(double seconds) {
  return static_cast<size_t>(seconds * Rate);
}

Samples strike(std::span<const Mode> modes, const Note& note) {
  Samples samples(count(note.Length));
  for (const auto& mode : modes) {
    const double step = Turn * mode.Pitch * note.Pitch / Rate;
    const double fading = std::exp(-1 / (mode.Fading * Rate));
    double loudness = mode.Loudness;
    for (size_t i = 0; i < samples.size(); ++i, loudness *= fading) {
      samples[i] += static_cast<float>(loudness * std::sin(step * i));
    }
  }
  return samples;
}

/// A string that is pulled aside at a fifth of its length and let go: its shape runs round and loses its edges.
Samples pluck(const Note& note) {
  const double period = Rate / note.Pitch;
  const auto length = static_cast<size_t>(period - 0.6);
  // The rest of the period, less the half sample that the mean below takes.
  const double rest = period - 0.5 - static_cast<double>(length);
  const auto delay = static_cast<float>((1 - rest) / (1 + rest));
  const auto loss = static_cast<float>(std::pow(0.001, period / Rate / 4));

  Noise noise;
  Samples string(length);
  float finger = 0;
  for (size_t i = 0; i < length; ++i) {
    const double place = static_cast<double>(i) / length;
    finger += 0.25f * (noise() - finger);
    string[i] = static_cast<float>(place < 0.2 ? place / 0.2 : (1 - place) / 0.8) + 0.5f * finger;
  }
  const float middle = std::accumulate(string.begin(), string.end(), 0.f) / length;
  for (auto& place : string) place -= middle;

  Samples samples(count(note.Length));
  float before = 0;
  float entered = 0;
  float left = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    auto& place = string[i % length];
    samples[i] = place * std::min(1.f, i / 90.f);
    const float mean = loss * (place + before) / 2;
    before = place;
    left = delay * (mean - left) + entered;
    entered = mean;
    place = left;
  }
  return samples;
}

Samples blow(const Note& note) {
  Noise noise;
  Samples samples(count(note.Length + 0.25));
  double phase = 0;
  float breath = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    const double time = static_cast<double>(i) / Rate;
    const double trembling = 0.004 * std::min(time, 1.0) * std::sin(Turn * 4.6 * time);
    phase += Turn * note.Pitch * (1 + trembling) / Rate;
    breath += 0.12f * (noise() - breath);
    const double tone = std::sin(phase) + 0.22 * std::sin(2 * phase) + 0.1 * std::sin(3 * phase);
    const double swell = std::min({time / 0.09, 1.0, (note.Length + 0.25 - time) / 0.25});
    samples[i] = static_cast<float>(swell * swell * (0.6 * tone + 0.1 * breath));
  }
  return samples;
}

/// A skin whose tone falls as it comes to rest.
Samples drum(const Note& note) {
  Samples samples(count(note.Length));
  double phase = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    const double time = static_cast<double>(i) / Rate;
    phase += Turn * note.Pitch * (1 + 0.5 * std::exp(-time / 0.03)) / Rate;
    samples[i] = static_cast<float>(std::exp(-time / 0.12) * std::sin(phase));
  }
  return samples;
}

/// Lets the noise around a pitch through.
class Sieve {
public:
  explicit Sieve(double pitch) : step(2 * std::sin(std::numbers::pi * pitch / Rate)) {}

  double operator()(double sample) {
    band += step * (sample - low - 0.8 * band);
    low += step * band;
    return 0.8 * band;
  }

private:
  double step;
  double low = 0;
  double band = 0;
};

/// Noise around the pitch, which swells and dies away.
Samples rustle(const Note& note) {
  Noise noise(static_cast<unsigned>(note.Pitch));
  Sieve coarse(note.Pitch);
  Sieve fine(note.Pitch);
  Samples samples(count(note.Length));
  for (size_t i = 0; i < samples.size(); ++i) {
    const double part = static_cast<double>(i) / samples.size();
    const double swell = std::sin(std::numbers::pi * std::pow(part, 0.6));
    samples[i] = static_cast<float>(2 * swell * swell * fine(coarse(noise())));
  }
  return samples;
}

Samples sound(const Note& note) {
  switch (note.Voice) {
    case Instrument::Lyre:
      return pluck(note);
    case Instrument::Flute:
      return blow(note);
    case Instrument::Bell:
      return strike(BellModes, note);
    case Instrument::Coin:
      return strike(CoinModes, note);
    case Instrument::Wood:
      return strike(WoodModes, note);
    case Instrument::Stone:
      return strike(StoneModes, note);
    case Instrument::Drum:
      return drum(note);
    case Instrument::Parchment:
      return rustle(note);
  }
  return {};
}

}  // namespace

std::vector<float> Play(const Note& note) {
  auto samples = sound(note);
  // A note that is cut off would click.
  const auto end = std::min(samples.size(), count(0.01));
  for (size_t i = 0; i < end; ++i) samples[samples.size() - 1 - i] *= static_cast<float>(i) / end;
  return samples;
}

}  // namespace sounds
