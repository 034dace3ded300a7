#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <string>

namespace engine {

/// Warns of what may happen a thousand times a second: of each thing once in ten minutes, and of a thousand things,
/// each of which lets another one in after a while. Any thread may call it.
class RareLog {
public:
  void Warn(const std::string& text);

private:
  std::mutex mutex;
  std::map<std::string, std::chrono::steady_clock::time_point> told;
  /// When all that was told is as if it had not been.
  std::chrono::steady_clock::time_point forgottenAt;
};

}  // namespace engine
