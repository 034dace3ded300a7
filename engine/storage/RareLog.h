#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <string>

namespace engine {

/// A rate-limited log, for warnings that may come a thousand times a second. The same text is logged once in ten
/// minutes, and no more than a thousand different texts in that time. Any thread may call it.
class RareLog {
public:
  void Warn(const std::string& text);

private:
  std::mutex mutex;
  std::map<std::string, std::chrono::steady_clock::time_point> told;
  /// The time from which on a thousand different texts may be logged again. Each logged text makes it 0.6 seconds
  /// later.
  std::chrono::steady_clock::time_point forgottenAt;
};

}  // namespace engine
