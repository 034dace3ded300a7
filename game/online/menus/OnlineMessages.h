#pragma once

#include <functional>
#include <string>

namespace game {

/// Seconds for which the user waits for an answer of the server. A lost connection is noticed earlier.
inline constexpr double LongestWait = 40;

/// Tells what a server says, or one of our own texts.
void ShowOperationFailed(const std::string& message, std::function<void()> onClose = {});

}  // namespace game
