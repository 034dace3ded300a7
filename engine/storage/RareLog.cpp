#include "engine/storage/RareLog.h"

#include <algorithm>

#include "engine/storage/Log.h"

namespace engine {

namespace {

constexpr auto Silence = std::chrono::minutes(10);
/// How many different texts are logged in ten minutes at most, so that generated texts don't fill the disk, either.
constexpr int MostAtOnce = 1000;

}  // namespace

void RareLog::Warn(const std::string& text) {
  const auto now = std::chrono::steady_clock::now();
  {
    const std::lock_guard lock(mutex);
    if (told.contains(text) && told[text] + Silence > now) return;
    std::erase_if(told, [now](const auto& entry) { return entry.second + Silence <= now; });
    if (forgottenAt > now + Silence) return;
    forgottenAt = std::max(forgottenAt, now) + Silence / MostAtOnce;
    told[text] = now;
  }
  LogWarning("{}", text);
}

}  // namespace engine
