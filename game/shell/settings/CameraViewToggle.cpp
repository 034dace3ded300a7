/*
 * Shows the state of a toggle on its pictures: white with a stroke while on, grey without one
 * while off.
 */
#include "game/shell/settings/CameraViewToggle.h"

#include "engine/interface/Toggle.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

constexpr glm::vec4 Normal = ColorExtender::FromBytes(154, 154, 154);
constexpr glm::vec4 Selected{1};

}  // namespace

void CameraViewToggle::OnCreated() {
  Listen(GetNode().Find<engine::Toggle>()->Changed, &CameraViewToggle::SetSelected);
}

void CameraViewToggle::OnEnabled() {
  // Changed tells only of changes, so the present state has to be read here.
  SetSelected(GetNode().Find<engine::Toggle>()->IsOn());
}

void CameraViewToggle::SetSelected(bool value) {
  MapImage->SetColor(value ? Selected : Normal);
  StrokeImage->GetNode().SetActive(value);
}

}  // namespace game
