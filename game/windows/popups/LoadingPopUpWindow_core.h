#pragma once

#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Shows that the program is busy. Several callers may show it. It closes when each of them has called Close().
class LoadingPopUpWindow_core : public PopUpWindow {
public:
  static LoadingPopUpWindow_core& Instance() { return instance<LoadingPopUpWindow_core>("PopUp Loading"); }
  static bool IsAnyInstanceLive() { return live<LoadingPopUpWindow_core>() != nullptr; }
  /// Whether the pop-up is visible. Unlike Instance(), this function doesn't create the pop-up.
  static bool IsShown();

  /// The picture of a ship, which rocks while the user waits.
  engine::Ref<engine::Node> Ship;

  LoadingPopUpWindow_core() { InterpretBackgroundClickAsCancel = false; }

  void Show();
  void Close() override;
  /// Closes the pop-up, however many callers have shown it.
  void ForceClose();

  bool StopsNavigation() const override { return IsVisbile(); }

protected:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  int triggerCount = 0;
};

}  // namespace game
