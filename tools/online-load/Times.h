#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace load {

int64_t NowInMicroseconds();

/// Prints the header of the table that Tell fills.
void TellColumns();
/// Prints a row: the number of times, their median, the time within which 99 of 100 lie, and the longest one.
void Tell(std::string_view what, std::vector<int64_t> microseconds);

}  // namespace load
