#pragma once

#include "engine/graphics/WorldShape.h"

namespace game {

/// Shifts the texture of one shape horizontally. Other shapes with the same material don't change.
class RendererOffsetChanger : public engine::Component {
public:
  /// The shape. If it isn't set, it's the one on the same node.
  engine::Ref<engine::WorldShape> Renderer;

  void ChangeOffset(float value) {
    if (!Renderer) Renderer = GetNode().Find<engine::WorldShape>();
    if (Renderer) Renderer->SetNumber(engine::Material::OffsetX, value);
  }
};

}  // namespace game
