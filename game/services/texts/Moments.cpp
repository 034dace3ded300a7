/*
 * Converts moments to local calendar time and formats them with fixed patterns, with the day
 * before the month in every language.
 */
#include "game/services/texts/Moments.h"

#include <fmt/chrono.h>

#include "game/foundation/GlobalConsts_core.h"

namespace game {

namespace {

std::tm here(int64_t moment) {
  // localtime counts in seconds; the division drops the rest, so 1999 becomes 1.
  return fmt::localtime(static_cast<std::time_t>(moment / 1000));
}

bool isToday(const std::tm& time) {
  const std::tm now = here(GlobalConsts_core::NowTimeInMilliseconds());
  // The day of the year comes again every year, so the year has to match too.
  return time.tm_yday == now.tm_yday && time.tm_year == now.tm_year;
}

}  // namespace

std::string DateAndTime(int64_t moment) {
  return fmt::format("{:%d/%m/%Y %H:%M}", here(moment));
}

std::string TimeOrDate(int64_t moment) {
  const std::tm time = here(moment);
  return isToday(time) ? fmt::format("{:%H:%M}", time) : fmt::format("{:%d/%m/%Y}", time);
}

}  // namespace game
