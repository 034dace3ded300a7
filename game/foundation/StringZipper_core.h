#pragma once

#include <string>
#include <string_view>

namespace game {

/// Compresses texts with gzip, and unpacks them. Games are sent in this form.
struct StringZipper_core {
  /// The greatest size to which received bytes may unpack, in bytes.
  static constexpr size_t MaximumSize = 64 << 20;

  static std::string Zip(std::string_view text);
  /// Unpacks a text. Throws if the bytes are no valid gzip, or unpack to more than `most` bytes.
  static std::string Unzip(std::string_view bytes, size_t most = MaximumSize);
};

}  // namespace game
