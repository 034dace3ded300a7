#include "game/services/texts/Moments.h"

#include <fmt/chrono.h>

#include <sstream>

#include "game/foundation/GlobalConsts_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

std::tm here(int64_t moment) {
  return fmt::localtime(static_cast<std::time_t>(moment / 1000));
}

bool isToday(const std::tm& time) {
  const std::tm now = here(GlobalConsts_core::NowTimeInMilliseconds());
  return time.tm_yday == now.tm_yday && time.tm_year == now.tm_year;
}

/// The short name of the weekday. One text holds the names of all seven, from Sunday on.
std::string nameOfDay(const std::tm& time) {
  std::istringstream names(LanguageManager::GetLocalized("LKey_Weekdays"));
  std::string name;
  for (int day = 0; day <= time.tm_wday; ++day) names >> name;
  return name;
}

}  // namespace

std::string DateAndTime(int64_t moment) {
  return fmt::format("{:%d/%m/%Y %H:%M}", here(moment));
}

std::string TimeOrDate(int64_t moment) {
  const std::tm time = here(moment);
  return isToday(time) ? fmt::format("{:%H:%M}", time) : fmt::format("{:%d/%m/%Y}", time);
}

std::string UntilWhen(int64_t moment) {
  const std::tm time = here(moment);
  const std::string day = isToday(time) ? "" : nameOfDay(time) + " ";
  return FillText(LanguageManager::GetLocalized("LKey_Until"), {day + fmt::format("{:%H:%M}", time)});
}

}  // namespace game
