#pragma once

#include <cstdint>

#include "game/windows/manager/ViewController.h"
#include "game/windows/screen/ScreenBreakpoints.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// A window that is built twice, for small screens and for regular ones. When the screen becomes another one, the other
/// view takes over as it stands: open, minimised or closed.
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
