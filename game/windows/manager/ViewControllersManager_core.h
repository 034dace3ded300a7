#pragma once

#include <vector>

#include "game/windows/manager/ViewController.h"

namespace game {

/// Opens, closes and minimises the windows of the game, so that one is open at a time. The window that the player needs
/// for his present decision opens again when the others are closed.
class ViewControllersManager_core : public engine::Component {
public:
  /// All windows of the scene. To be filled in before the manager is enabled.
  std::vector<engine::Ref<ViewController>> ViewControllers;
  // Further components whose routines KillAllCoroutines stops. May be missing.
  engine::Ref<engine::Component> BoardLoader_core;
  engine::Ref<engine::Component> CameraControllerBase;

  using ControllerEvent = ViewController::ControllerEvent;
  ControllerEvent OnViewControllerOpenedRequested;
  ControllerEvent OnViewControllerCloseRequested;
  /// Raised when a window is minimised. Also raised for a window that makes room for another one, whether it is
  /// minimised, closed or left open.
  ControllerEvent OnViewControllerMinimiseRequested;
  engine::Event<void(const std::string& specificRuleLocalizationKey)> OnOpenHelpWindowRequested;
  engine::Event<ViewController*()> GetViewControllerThatShouldBeActiveNow;

  /// The window that began to open last. It may have been closed since then.
  ViewController* CurrentActiveViewController() const { return currentActive.Get(); }
  /// The first window of class T, or of one that derives from it. Null if there is none.
  template <typename T>
  T* GetControllerOfType() const {
    for (const auto& controller : ViewControllers) {
      if (auto* found = dynamic_cast<T*>(controller.Get())) return found;
    }
    return nullptr;
  }

  /// Whether something lies over the windows that takes their buttons, such as a pop-up.
  virtual bool IsCovered() const;
  /// Closes all windows that have a close button.
  virtual void CloseAllWindows();
  virtual void KillAllCoroutines();

protected:
  void OnEnabled() override;

  virtual void onViewControllerOpenedRequested(ViewController& viewController);
  virtual void onViewControllerCloseRequested(ViewController& viewController);
  virtual void onViewControllerMinimiseRequested(ViewController& viewController);
  virtual void onViewControllerOpenHelpWindowRequested(const std::string& specificRuleLocalizationKey);
  virtual void onViewControllerStartedClosing(ViewController& /*viewController*/) {}
  virtual void onViewControllerStartedOpening(ViewController& viewController) { currentActive = viewController; }

private:
  void bringBackAfter(const ViewController& gone);

  engine::Ref<ViewController> currentActive;
};

}  // namespace game
