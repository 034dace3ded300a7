#pragma once

#include "engine/scene/Node.h"

namespace game::look {

/// Adds a thin line across the parent, at a part of its height from 0 to 1.
engine::Node& AddLine(engine::Node& parent, float height);

}  // namespace game::look
