#pragma once

#include "engine/interface/LineGroup.h"

namespace game::look {

/// Puts the children of the node below each other, each as wide as itself.
engine::VerticalGroup& MakeColumn(engine::Node& node, float spacing = 0, const engine::Edges& padding = {});

}  // namespace game::look
