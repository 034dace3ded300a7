#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/Material.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

/// Fits a material to where the board's camera stands. Derive from it and say how.
class ChangeMaterialBasedOnCamera_core : public engine::Component {
public:
  std::shared_ptr<engine::Material> Material;
  engine::Ref<CameraControllerBase_core> CameraControllerBase;

protected:
  void OnEnabled() override {
    if (!CameraControllerBase) return;
    ListenWhileEnabled(CameraControllerBase->OnCameraDragged, [this] { onCameraDragged(*CameraControllerBase); });
    ListenWhileEnabled(CameraControllerBase->OnCameraDimensionChanged,
                       [this] { onCameraZoomChanged(*CameraControllerBase); });
  }

  virtual void onCameraDragged(const CameraControllerBase_core& camera) = 0;
  virtual void onCameraZoomChanged(const CameraControllerBase_core& camera) = 0;

  void setMaterialProperty(std::string_view name, float value) const {
    if (!Material || name.empty()) return;
    Material->SetNumber(name, value);
    GetScene().MarkChanged();
  }
};

}  // namespace game
