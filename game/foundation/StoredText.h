#pragma once

#include <string>
#include <string_view>

namespace game {

/// A text in the form of saved games and their indexes: a stream of the public format MS-NRBF with this one string.
std::string WriteStoredText(std::string_view text);

/// Throws for bytes that are no such stream, or a damaged one.
std::string_view ReadStoredText(std::string_view bytes);

/// Whether a file claims to hold a stream, and not the text itself.
bool IsStoredText(std::string_view bytes);

}  // namespace game
