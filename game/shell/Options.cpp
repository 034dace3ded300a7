#include "game/shell/Options.h"

#include <fmt/format.h>

#include <cstdio>
#include <stdexcept>
#include <string_view>

namespace game {

namespace {

constexpr std::string_view Usage = "tolvarine [--window NAME] [--size WIDTHxHEIGHT] [--picture FILE.png]";

glm::ivec2 readSize(const std::string& text) {
  glm::ivec2 size{0};
  int end = 0;
  const bool isSize = std::sscanf(text.c_str(), "%5dx%5d%n", &size.x, &size.y, &end) == 2 && size.x > 0 && size.y > 0;
  if (!isSize || text[end] != '\0') throw std::invalid_argument(fmt::format("\"{}\" is no size: 1280x720", text));
  return size;
}

}  // namespace

Options ReadOptions(int count, const char* const* arguments) {
  Options options;
  for (int place = 1; place < count; place += 2) {
    const std::string_view name = arguments[place];
    if (place + 1 == count) throw std::invalid_argument(fmt::format("usage: {}", Usage));
    const std::string value = arguments[place + 1];
    if (name == "--picture") {
      options.Picture = value;
    } else if (name == "--size") {
      options.Size = readSize(value);
    } else if (name == "--window") {
      options.Window = value;
    } else {
      throw std::invalid_argument(fmt::format("usage: {}", Usage));
    }
  }
  return options;
}

}  // namespace game
