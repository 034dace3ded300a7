#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// Adds a layer that makes an illustration paler, for cards and tiles that the player can't have. It is invisible until
/// ShowDust is called.
engine::PictureView& AddDust(engine::Node& parent);
void ShowDust(engine::PictureView& dust, bool shown, double time = 0);

}  // namespace game
