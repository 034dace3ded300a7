#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

// With the signs that the user's language puts between texts.

/// "Price: 7".
std::string WithHeadline(std::string_view headline, std::string_view text);
/// "Wine, cloth".
std::string Enumerate(const std::vector<std::string>& texts);

}  // namespace game
