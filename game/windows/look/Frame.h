#pragma once

#include "engine/scene/Node.h"

namespace game::look {

/// Puts a golden frame around a portrait or a column. Children that are added later lie over the frame.
void AddFrame(engine::Node& framed);

}  // namespace game::look
