#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/interface/Label.h"

namespace game {

/// In the middle of its parent but for the margins, and smaller where it does not fit.
engine::Label& AddMarketText(engine::Node& parent, std::string name, float size, const glm::vec4& margins);

}  // namespace game
