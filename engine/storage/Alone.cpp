/*
 * Logs failures through one static RareLog, so all callers share its limit on repeated texts.
 */
#include "engine/storage/Alone.h"

#include <fmt/format.h>

#include "engine/storage/Printable.h"
#include "engine/storage/RareLog.h"

namespace engine {

void LogFailure(std::string_view what, const std::exception& why) {
  static RareLog log;
  log.Warn(Printable(fmt::format("Something went wrong over {}, and nothing else noticed: {}", what, why.what())));
}

}  // namespace engine
