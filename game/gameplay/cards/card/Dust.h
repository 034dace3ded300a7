#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// Lies over a figure that cannot be had, and takes colour and contrast from it, but not its life. It comes with
/// ShowDust.
engine::PictureView& AddDust(engine::Node& parent);
void ShowDust(engine::PictureView& dust, bool shown, double time = 0);

}  // namespace game
