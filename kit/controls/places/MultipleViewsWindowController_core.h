#pragma once

#include <cstdint>

#include "game/windows/manager/ViewController.h"
#include "game/windows/screen/ScreenBreakpoints.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// A window with two views, for small and for regular screens. When the type of the screen changes, the other view
/// takes over the state of the window: open, minimised or closed.
class MultipleViewsWindowController_core : public ViewController {
public:
  engine::Ref<BaseMinimizedView> SmallScreensWindowView;
  engine::Ref<BaseMinimizedView> BigScreensWindowView;

  void Refresh() override {}

protected:
  void OnCreated() override;

private:
  void show(ScreenSizeType screenDeviceType);
};

}  // namespace game
