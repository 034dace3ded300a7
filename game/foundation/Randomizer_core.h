#pragma once

#include <array>
#include <cstdint>
#include <utility>
#include <vector>

namespace game {

/// Knuth's subtractive random number generator. Its numbers are part of the rules: every device must get the same
/// numbers from the same seed.
class SubtractiveGenerator {
public:
  explicit SubtractiveGenerator(int32_t seed);

  /// The next random number, from 0 to 2147483646.
  int32_t Next();
  /// The next random number, from min to max - 1, or min if both are equal. Throws if min is greater than max.
  int32_t Next(int32_t min, int32_t max);

  /// Returns the elements in random order.
  template <typename T>
  std::vector<T> Shuffle(std::vector<T> list) {
    std::vector<T> shuffled;
    shuffled.reserve(list.size());
    while (!list.empty()) {
      const auto drawn = list.begin() + (list.size() > 1 ? Next(0, static_cast<int32_t>(list.size())) : 0);
      shuffled.push_back(std::move(*drawn));
      list.erase(drawn);
    }
    return shuffled;
  }

private:
  std::array<int32_t, 56> state{};
  int first = 0;
  int second = 21;
};

/// Reproducible random decisions. Each depends only on the seed and on the modifier that the caller passes, and not on
/// earlier decisions.
class Randomizer_core {
public:
  /// Uses a seed from the clock.
  Randomizer_core() : Randomizer_core(GetNewTimeSeed()) {}
  explicit Randomizer_core(int32_t seed) : TimeSeed(seed) {}

  /// A seed from the clock, or from a time in seconds since 1970.
  static int32_t GetNewTimeSeed();
  static int32_t GetNewTimeSeed(int64_t utcSeconds);

  int32_t getCurrentSeed(int32_t seedModifier) const;
  void SetSeed(int32_t seed) { TimeSeed = seed; }

  int32_t RandomValueInRange(int32_t minValue, int32_t maxValue, int32_t seedModifier) const {
    return SubtractiveGenerator(getCurrentSeed(seedModifier)).Next(minValue, maxValue);
  }
  std::vector<int32_t> RandomListInRange(int32_t minValue, int32_t maxValue, int listSize, int32_t seedModifier) const;

  template <typename T>
  std::vector<T> Shuffle(std::vector<T> list, int32_t seedModifier) const {
    return SubtractiveGenerator(getCurrentSeed(seedModifier)).Shuffle(std::move(list));
  }

  int32_t TimeSeed;
};

}  // namespace game
