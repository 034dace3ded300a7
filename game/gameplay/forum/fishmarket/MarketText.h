#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/interface/Label.h"

namespace game {

/// Adds a text that fills its parent except for the margins, and gets smaller if it doesn't fit.
engine::Label& AddMarketText(engine::Node& parent, std::string name, float size, const glm::vec4& margins);

}  // namespace game
