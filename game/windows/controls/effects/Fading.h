#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Properties.h"

namespace game {

/// Fades a graphic to that alpha. Its node is active as long as anything of it is seen.
void FadeLayer(const engine::Ref<engine::Graphic>& layer, float alpha, double seconds);
/// The same at once.
void SetLayer(const engine::Ref<engine::Graphic>& layer, float alpha);
/// Moves the node to an even scale.
void ScaleTo(engine::Node& node, float scale, double seconds);

}  // namespace game
