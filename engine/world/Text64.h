#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A text inside a component: up to 61 bytes of UTF-8. A longer one is cut before the character that does not fit.
class Text64 {
public:
  static constexpr size_t Capacity = 61;

  Text64() = default;
  Text64(std::string_view text);
  Text64(const char* text) : Text64(std::string_view(text)) {}

  std::string_view View() const { return {bytes.data(), length}; }
  std::string String() const { return std::string(View()); }

  friend bool operator==(const Text64&, const Text64&) = default;

private:
  std::array<char, Capacity> bytes{};
  uint8_t length = 0;
};

}  // namespace engine
