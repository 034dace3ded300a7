#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace load {

int64_t NowInMicroseconds();

/// The head of a table of times.
void TellColumns();
/// One line of it: how many there were, and within what time most of them.
void Tell(std::string_view what, std::vector<int64_t> microseconds);

}  // namespace load
