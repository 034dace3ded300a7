/*
 * Links the events of the board's camera to two hooks, in which derived components compute values
 * and write them with setMaterialProperty.
 */
#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/Material.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

/// Base of components that change a material whenever the board's camera moves or zooms.
class ChangeMaterialBasedOnCamera_core : public engine::Component {
public:
  std::shared_ptr<engine::Material> Material;
  engine::Ref<CameraControllerBase_core> CameraControllerBase;

protected:
  void OnEnabled() override {
    // The camera must be set before the component is enabled, since a later assignment connects
    // nothing until the next time.
    if (!CameraControllerBase) return;
    ListenWhileEnabled(CameraControllerBase->OnCameraDragged, [this] { onCameraDragged(*CameraControllerBase); });
    ListenWhileEnabled(CameraControllerBase->OnCameraDimensionChanged,
                       [this] { onCameraZoomChanged(*CameraControllerBase); });
  }

  // Enabling doesn't call the hooks, so the material keeps its values until the camera first moves
  // or zooms.
  virtual void onCameraDragged(const CameraControllerBase_core& camera) = 0;
  virtual void onCameraZoomChanged(const CameraControllerBase_core& camera) = 0;

  void setMaterialProperty(std::string_view name, float value) const {
    if (!Material || name.empty()) return;
    Material->SetNumber(name, value);
    GetScene().MarkChanged();
  }
};

}  // namespace game
