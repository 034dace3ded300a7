#pragma once

#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Says that the program is busy. Several callers may show it: it closes when all of them have closed it.
class LoadingPopUpWindow_core : public PopUpWindow {
public:
  static LoadingPopUpWindow_core& Instance() { return instance<LoadingPopUpWindow_core>("PopUp Loading"); }
  static bool IsAnyInstanceLive() { return live<LoadingPopUpWindow_core>() != nullptr; }
  /// Whether the user has to wait now.
  static bool IsShown();

  /// Rocks while the user waits.
  engine::Ref<engine::Node> Ship;

  LoadingPopUpWindow_core() { InterpretBackgroundClickAsCancel = false; }

  void Show();
  void Close() override;
  /// For all callers.
  void ForceClose();

  bool StopsNavigation() const override { return IsVisbile(); }

protected:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  int triggerCount = 0;
};

}  // namespace game
