#pragma once

#include <functional>
#include <string>

namespace game {

/// Tells what a server says, or one of our own texts.
void ShowOperationFailed(const std::string& message, std::function<void()> onClose = {});

}  // namespace game
