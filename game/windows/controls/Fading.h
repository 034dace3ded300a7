#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Graphic.h"

namespace game {

engine::Property<float> AlphaOf(engine::ElementGroup& group);

/// Fades a graphic to that alpha. Its node is active as long as anything of it is seen.
void FadeLayer(const engine::Ref<engine::Graphic>& layer, float alpha, double seconds);
/// The same at once.
void SetLayer(const engine::Ref<engine::Graphic>& layer, float alpha);
/// Moves the node to an even scale.
void ScaleTo(engine::Node& node, float scale, double seconds);

}  // namespace game
