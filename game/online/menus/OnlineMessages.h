#pragma once

#include <functional>
#include <string>

namespace game {

/// After so many seconds without an answer of the server, windows give up a request. A lost connection is noticed
/// earlier.
inline constexpr double LongestWait = 40;

/// Shows an error message, which is a text from the server or the key of a text.
void ShowOperationFailed(const std::string& message, std::function<void()> onClose = {});

}  // namespace game
