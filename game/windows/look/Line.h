#pragma once

#include "engine/scene/Node.h"

namespace game::look {

/// A thin one across its parent, at that part of its height.
engine::Node& AddLine(engine::Node& parent, float height);

}  // namespace game::look
