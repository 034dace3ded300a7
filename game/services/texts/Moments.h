#pragma once

#include <cstdint>
#include <string>

namespace game {

// Moments in the time of this device, as players read them. All are milliseconds since 1970.

/// "24/12/2026 20:15".
std::string DateAndTime(int64_t moment);
/// "20:15" of today, and of other days only "24/12/2026".
std::string TimeOrDate(int64_t moment);
/// "until 20:15", or "until Thu 20:15" if that is not today. It lies within a week.
std::string UntilWhen(int64_t moment);

}  // namespace game
