#pragma once

#include <vector>

#include "game/windows/manager/ViewController.h"

namespace game {

/// Lets one window of the game be open at a time. The one that the player needs for what he has to do now comes back
/// when the others are gone.
class ViewControllersManager_core : public engine::Component {
public:
  /// All windows of the scene. To be filled in before the manager is enabled.
  std::vector<engine::Ref<ViewController>> ViewControllers;
  // What else runs routines. There may be none.
  engine::Ref<engine::Component> BoardLoader_core;
  engine::Ref<engine::Component> CameraControllerBase;

  using ControllerEvent = ViewController::ControllerEvent;
  ControllerEvent OnViewControllerOpenedRequested;
  ControllerEvent OnViewControllerCloseRequested;
  /// Also for a window that makes room for another one, whether it is minimised, closed or left open.
  ControllerEvent OnViewControllerMinimiseRequested;
  engine::Event<void(const std::string& specificRuleLocalizationKey)> OnOpenHelpWindowRequested;
  engine::Event<ViewController*()> GetViewControllerThatShouldBeActiveNow;

  /// The window that began to open last. It may be closed since.
  ViewController* CurrentActiveViewController() const { return currentActive.Get(); }
  /// The first window of that class, or of one that derives from it.
  template <typename T>
  T* GetControllerOfType() const {
    for (const auto& controller : ViewControllers) {
      if (auto* found = dynamic_cast<T*>(controller.Get())) return found;
    }
    return nullptr;
  }

  /// By something that the buttons belong to then: a pop-up, for example.
  virtual bool IsCovered() const;
  /// Those that the player could close himself.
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
