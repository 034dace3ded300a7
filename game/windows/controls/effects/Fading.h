#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Properties.h"

namespace game {

/// Fades a graphic to an alpha. Its node is activated at first, and deactivated at the end if the alpha is 0.
void FadeLayer(const engine::Ref<engine::Graphic>& layer, float alpha, double seconds);
/// Sets the alpha of a graphic at once, and activates its node unless the alpha is 0.
void SetLayer(const engine::Ref<engine::Graphic>& layer, float alpha);
/// Animates the scale of a node, which is the same along all axes.
void ScaleTo(engine::Node& node, float scale, double seconds);
/// Shows a text a little larger for a moment.
void DrawAttention(engine::Node& text);

}  // namespace game
