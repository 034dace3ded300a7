#pragma once

#include <glm/vec4.hpp>

#include "engine/interface/Rectangle.h"

namespace game {

/// A house in the colour of its owner.
engine::Node& AddHouseIcon(engine::Node& parent, const glm::vec4& tint, float size);

}  // namespace game
