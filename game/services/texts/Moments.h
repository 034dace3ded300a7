#pragma once

#include <cstdint>
#include <string>

namespace game {

// Formats times for players, in the time zone of this device. All are in milliseconds since 1970.

/// Date and time, as in "24/12/2026 20:15".
std::string DateAndTime(int64_t moment);
/// "20:15" for today, and only the date, "24/12/2026", for other days.
std::string TimeOrDate(int64_t moment);

}  // namespace game
