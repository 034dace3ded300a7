#include "Times.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>

namespace load {

int64_t NowInMicroseconds() {
  return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::microseconds(1);
}

void TellColumns() {
  fmt::print("{:30}{:>10}{:>14}{:>14}{:>14}\n", "", "times", "half within", "99 of 100", "slowest");
}

void Tell(std::string_view what, std::vector<int64_t> times) {
  std::ranges::sort(times);
  fmt::print("{:30}{:10}", what, times.size());
  for (const double part : {0.5, 0.99, 1.0}) {
    const auto place = static_cast<size_t>(part * static_cast<double>(std::max(times.size(), size_t{1}) - 1));
    fmt::print("{:11.1f} ms", times.empty() ? 0.0 : static_cast<double>(times[place]) / 1000);
  }
  fmt::print("\n");
}

}  // namespace load
