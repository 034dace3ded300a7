#pragma once

#include "engine/scene/Component.h"

namespace game {

class ICameraControllerBase;

/// Keeps a piece on the board turned to the player, and large enough to be read.
class MatchRotationWithCamera : public engine::Component {
protected:
  void OnEnabled() override;

private:
  void refresh(const ICameraControllerBase& camera);
};

}  // namespace game
