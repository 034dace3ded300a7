#pragma once

#include <string>
#include <string_view>

namespace game {

/// Texts as gzip, the form in which games travel.
struct StringZipper_core {
  /// Received bytes may not unpack to more than this.
  static constexpr size_t MaximumSize = 64 << 20;

  static std::string Zip(std::string_view text);
  /// Throws for bytes that are not gzip, are damaged, or hold more than this.
  static std::string Unzip(std::string_view bytes, size_t most = MaximumSize);
};

}  // namespace game
