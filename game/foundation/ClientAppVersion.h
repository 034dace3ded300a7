#pragma once

#include <string_view>

namespace game {

/// The version of this program. Always numbers with dots: saved games of any other version are deleted by an update.
std::string_view ClientAppVersion();

}  // namespace game
