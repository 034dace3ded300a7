#pragma once

#include <string>
#include <string_view>

namespace game {

/// Encodes a text in the file format of saved games and their indexes: an MS-NRBF stream that contains this one string.
std::string WriteStoredText(std::string_view text);

/// The text in such a stream. Throws if the bytes are no such stream, or damaged.
std::string_view ReadStoredText(std::string_view bytes);

/// Whether the bytes begin like such a stream, and aren't plain text.
bool IsStoredText(std::string_view bytes);

}  // namespace game
