#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/windows/input/WindowCover.h"

namespace game {

/// Covers the screen while one scene takes the place of another one.
class LoadingSceneView_core : public engine::Element, public WindowCover {
public:
  engine::Ref<engine::ElementGroup> Screen;

  /// From the beginning of its showing to the end of its hiding.
  bool IsVisible() const { return visible; }
  engine::Routine ShowLoadingScreen();
  /// As soon as the new scene is worth a look.
  engine::Routine HideLoadingScreen();

  bool CoversWindows() const override { return visible; }
  bool StopsNavigation() const override { return visible; }

protected:
  void OnCreated() override;

private:
  bool visible = false;
};

}  // namespace game
