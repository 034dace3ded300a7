#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"
#include "game/rules/model/ColonistType.h"

namespace game {

class ICameraControllerBase;

/// The solid body of a wooden colonist. It stands upright on the board, although its parent node is turned to the
/// camera.
class ColonistMeeple : public engine::Component {
protected:
  void OnEnabled() override;

private:
  void refresh(const ICameraControllerBase& camera);
};

engine::Node& AddColonistMeeple(engine::Node& piece, ColonistType type, const glm::vec4& color);

}  // namespace game
