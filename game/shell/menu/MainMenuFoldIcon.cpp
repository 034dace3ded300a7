#include "game/shell/menu/MainMenuFoldIcon.h"

#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

namespace game {

namespace {

constexpr engine::Pace Turn{.Duration = 0.3, .Curve = engine::Ease::InOutCubic};

glm::quat rotationFor(FoldableMenuState state) {
  return glm::angleAxis(glm::radians(MainMenuFoldIcon::GetRotationForState(state)), glm::vec3(0, 0, 1));
}

}  // namespace

void MainMenuFoldIcon::OnEnabled() {
  engine::StopMotions(GetNode());
  GetNode().GetTransform().SetLocalRotation(rotationFor(FoldableMenu->CurrentState()));
  ListenWhileEnabled(FoldableMenu->OnFoldableMenuChangedState, [this](game::FoldableMenu&, FoldableMenuState state) {
    engine::Move(engine::LocalRotation(GetNode()), rotationFor(state), Turn);
  });
}

}  // namespace game
