#pragma once

#include "engine/interface/PictureView.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game::look {

/// Colours of outlines: around what is chosen, and around what a text explains.
constexpr glm::vec4 Chosen = ColorExtender::FromBytes(64, 158, 46);
constexpr glm::vec4 Explained = ColorExtender::FromBytes(236, 164, 22);

/// Adds a line with a soft glow around the parent. Its alpha is 0 at first.
engine::PictureView& AddOutline(engine::Node& parent, float width);

}  // namespace game::look
