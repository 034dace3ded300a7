#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Puts the arguments in place of {0}, {1} and so on. A place without an argument stays as it is written, so that no
/// translation can do harm.
std::string FillText(std::string_view format, const std::vector<std::string>& arguments);

/// A text that players type or send, for use within one of ours: its tags mean nothing there.
std::string WithoutTags(std::string_view text);

}  // namespace game
