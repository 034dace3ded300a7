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
  /// Raised after the player has minimised a window. Also raised for the open window when another one opens, which
  /// minimises or closes it.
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

  /// Whether something lies over the windows, such as a pop-up. The keys and the gamepad's buttons then work there.
  virtual bool IsCovered() const;
  /// Closes all windows that have a close button. The one that the player needs stays closed, too.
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
  /// Whether CloseAllWindows is running, so that no window comes back.
  bool isClosingAll = false;
};

}  // namespace game
