#pragma once

#include "engine/interface/PictureView.h"

namespace game::look {

/// Puts a bronze frame around a face. What is added to the face later lies over the frame.
void FramePortrait(engine::PictureView& portrait);

}  // namespace game::look
