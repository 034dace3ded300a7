#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"
#include "game/rules/model/ColonistType.h"

namespace game {

class ICameraControllerBase;

/// A wooden colonist. He stands upright on the board however the camera looks, below a piece that is turned to it.
class ColonistMeeple : public engine::Component {
protected:
  void OnEnabled() override;

private:
  void refresh(const ICameraControllerBase& camera);
};

engine::Node& AddColonistMeeple(engine::Node& piece, ColonistType type, const glm::vec4& color);

}  // namespace game
