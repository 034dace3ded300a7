#include "game/foundation/Randomizer_core.h"

#include <chrono>
#include <cstdlib>
#include <limits>
#include <stdexcept>

namespace game {

namespace {

constexpr int32_t Greatest = std::numeric_limits<int32_t>::max();
constexpr int32_t FirstValue = 161803398;

int32_t wrappingSum(int32_t a, int32_t b) {
  return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}

int32_t subtract(int32_t a, int32_t b) {
  const auto difference = static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
  return difference < 0 ? difference + Greatest : difference;
}

}  // namespace

SubtractiveGenerator::SubtractiveGenerator(int32_t seed) {
  auto value = FirstValue - (seed == std::numeric_limits<int32_t>::min() ? Greatest : std::abs(seed));
  state[55] = value;
  int32_t next = 1;
  for (int i = 1; i < 55; ++i) {
    auto& place = state[21 * i % 55];
    place = next;
    next = subtract(value, next);
    value = place;
  }
  for (int pass = 0; pass < 4; ++pass) {
    for (int i = 1; i < 56; ++i) state[i] = subtract(state[i], state[1 + (i + 30) % 55]);
  }
}

int32_t SubtractiveGenerator::Next() {
  first = first % 55 + 1;
  second = second % 55 + 1;
  auto drawn = static_cast<int32_t>(static_cast<uint32_t>(state[first]) - static_cast<uint32_t>(state[second]));
  if (drawn == Greatest) --drawn;
  if (drawn < 0) drawn += Greatest;
  return state[first] = drawn;
}

int32_t SubtractiveGenerator::Next(int32_t min, int32_t max) {
  if (min > max) throw std::out_of_range("a random number needs a lower bound that is not above the upper one");
  const auto range = int64_t{max} - min;
  if (range <= Greatest) {
    return min + static_cast<int32_t>(Next() * (1.0 / Greatest) * static_cast<double>(range));
  }
  double sample = Next();
  if (Next() % 2 == 0) sample = -sample;
  const auto drawn = (sample + 2147483646.0) / 4294967293.0 * static_cast<double>(range);
  return static_cast<int32_t>(static_cast<int64_t>(drawn) + min);
}

int32_t Randomizer_core::GetNewTimeSeed() {
  return GetNewTimeSeed(std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()));
}

int32_t Randomizer_core::GetNewTimeSeed(int64_t utcSeconds) {
  const std::chrono::sys_seconds time{std::chrono::seconds(utcSeconds)};
  const auto midnight = std::chrono::floor<std::chrono::days>(time);
  const std::chrono::year_month_day date{midnight};
  const std::chrono::hh_mm_ss clock{time - midnight};
  const auto hours = static_cast<int32_t>(clock.hours().count());
  const auto minutes = static_cast<int32_t>(clock.minutes().count());
  const auto seconds = static_cast<int32_t>(clock.seconds().count());
  const auto month = static_cast<int32_t>(static_cast<unsigned>(date.month()));
  const auto day = static_cast<int32_t>(static_cast<unsigned>(date.day()));
  return ((month * 100 + day + hours) * 100 + minutes) * 100 + seconds;
}

int32_t Randomizer_core::getCurrentSeed(int32_t seedModifier) const {
  return wrappingSum(TimeSeed, seedModifier);
}

std::vector<int32_t> Randomizer_core::RandomListInRange(int32_t minValue, int32_t maxValue, int listSize,
                                                        int32_t seedModifier) const {
  SubtractiveGenerator generator(getCurrentSeed(seedModifier));
  std::vector<int32_t> values;
  for (int i = 0; i < listSize; ++i) values.push_back(generator.Next(minValue, maxValue));
  return values;
}

}  // namespace game
