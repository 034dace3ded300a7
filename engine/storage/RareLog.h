#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <string>

namespace engine {

/// Warns of what may happen a thousand times a second: of each thing once in ten minutes. Any thread may call it.
class RareLog {
public:
  void Warn(const std::string& text);

private:
  std::mutex mutex;
  std::map<std::string, std::chrono::steady_clock::time_point> told;
};

}  // namespace engine
