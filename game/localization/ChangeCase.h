#pragma once

#include <string>
#include <string_view>

#include "game/foundation/Enums.h"

namespace game {

/// The text in capital or small letters, by the same rules in every language. Its tags stay as they are.
std::string ChangeCase(std::string_view text, StringFormatType type);

}  // namespace game
