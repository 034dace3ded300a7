#pragma once

#include "engine/interface/LineGroup.h"

namespace game::look {

/// Arranges the children of a node below each other, each as wide as the node.
engine::VerticalGroup& MakeColumn(engine::Node& node, float spacing = 0, const engine::Edges& padding = {});

}  // namespace game::look
