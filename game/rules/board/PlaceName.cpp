/*
 * Only the letters a to z change, independently of the locale; other bytes stay as they are.
 */
#include "game/rules/board/PlaceName.h"

#include <string>

namespace game {

Name PlaceName(std::string_view name) {
  std::string capitals(name);
  for (char& letter : capitals) {
    if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
  }
  return {std::string_view(capitals)};
}

}  // namespace game
