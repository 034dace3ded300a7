#pragma once

#include "engine/graphics/WorldShape.h"

namespace game {

/// Moves on what one shape shows of its picture. Others of the same material stay as they are.
class RendererOffsetChanger : public engine::Component {
public:
  /// The one on this node if it is not set.
  engine::Ref<engine::WorldShape> Renderer;

  void ChangeOffset(float value) {
    if (!Renderer) Renderer = GetNode().Find<engine::WorldShape>();
    if (Renderer) Renderer->SetNumber(engine::Material::OffsetX, value);
  }
};

}  // namespace game
