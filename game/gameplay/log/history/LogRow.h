#pragma once

#include <string>
#include <vector>

#include "game/rules/model/Entity.h"

namespace game {

/// One line of the log. A click on it shows its places on the map.
struct LogRow {
  /// The text of the line, as rich text.
  std::string Text;
  std::vector<Entity> Cities;
  Entity Province;
};

}  // namespace game
