#pragma once

#include "engine/interface/PictureView.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game::look {

/// Of what is chosen, and of what a text explains.
constexpr glm::vec4 Chosen = ColorExtender::FromBytes(64, 158, 46);
constexpr glm::vec4 Explained = ColorExtender::FromBytes(236, 164, 22);

/// A line with a soft glow, close around its parent and whatever follows there. Nobody sees it yet.
engine::PictureView& AddOutline(engine::Node& parent, float width);

}  // namespace game::look
