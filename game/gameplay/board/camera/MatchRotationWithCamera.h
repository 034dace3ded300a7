#pragma once

#include "engine/scene/Component.h"

namespace game {

class ICameraControllerBase;

/// Keeps a node on the board turned to the camera, and scales it so that it stays readable.
class MatchRotationWithCamera : public engine::Component {
protected:
  void OnEnabled() override;

private:
  void refresh(const ICameraControllerBase& camera);
};

}  // namespace game
