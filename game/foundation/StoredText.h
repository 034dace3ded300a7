#pragma once

#include <string>
#include <string_view>

namespace game {

/// Encodes a text in the file format of saved games and their indexes: an MS-NRBF stream that contains this one string.
std::string WriteStoredText(std::string_view text);

/// Decodes a text that is stored in the file format of saved games. Throws if the bytes have another format or are
/// damaged.
std::string_view ReadStoredText(std::string_view bytes);

/// Whether the bytes begin like a file of saved games, and aren't plain text.
bool IsStoredText(std::string_view bytes);

}  // namespace game
