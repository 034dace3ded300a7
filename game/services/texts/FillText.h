#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Replaces {0}, {1} and so on by the arguments. A placeholder without an argument stays, so that a wrong translation
/// does no harm.
std::string FillText(std::string_view format, const std::vector<std::string>& arguments);

/// Returns the text of a key in the user's language, with {0}, {1} and so on replaced by the arguments.
std::string Translate(std::string_view key, const std::vector<std::string>& arguments = {});

/// Disables the tags in a text that players have typed, for use within a text of the game.
std::string WithoutTags(std::string_view text);

}  // namespace game
