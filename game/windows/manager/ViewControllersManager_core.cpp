#include "game/windows/manager/ViewControllersManager_core.h"

#include "game/foundation/DebugLogger_core.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

bool ViewControllersManager_core::IsCovered() const {
  return PopUpWindow::IsAnyPopupInstanceVisible();
}

void ViewControllersManager_core::OnEnabled() {
  for (const auto& controller : ViewControllers) {
    if (!controller) {
      DebugLogger_core::LogError("A window is not joined to the manager");
      continue;
    }
    ListenWhileEnabled(controller->OpenedRequested, &ViewControllersManager_core::onViewControllerOpenedRequested);
    ListenWhileEnabled(controller->ClosedRequested, &ViewControllersManager_core::onViewControllerCloseRequested);
    ListenWhileEnabled(controller->MinimisedRequested, &ViewControllersManager_core::onViewControllerMinimiseRequested);
    ListenWhileEnabled(controller->OnOpenHelpWindowRequested,
                       &ViewControllersManager_core::onViewControllerOpenHelpWindowRequested);
    ListenWhileEnabled(controller->OnStartedOpening, &ViewControllersManager_core::onViewControllerStartedOpening);
    ListenWhileEnabled(controller->OnStartedClosing, &ViewControllersManager_core::onViewControllerStartedClosing);
    ListenWhileEnabled(controller->GetViewControllerThatShouldBeActiveNow,
                       [this] { return GetViewControllerThatShouldBeActiveNow(); });
  }
}

void ViewControllersManager_core::onViewControllerOpenedRequested(ViewController& viewController) {
  ViewController* active = CurrentActiveViewController();
  if (active && active->State() == ViewState::OPENED) {
    if (active == GetViewControllerThatShouldBeActiveNow()) {
      active->Minimise(true);
    } else if (active != &viewController) {
      active->Close(true);
    }
    OnViewControllerMinimiseRequested(*active);
  }
  viewController.Open(true);
  OnViewControllerOpenedRequested(viewController);
}

void ViewControllersManager_core::onViewControllerCloseRequested(ViewController& viewController) {
  viewController.Close(true);
  OnViewControllerCloseRequested(viewController);
  bringBackAfter(viewController);
}

void ViewControllersManager_core::onViewControllerMinimiseRequested(ViewController& viewController) {
  viewController.Minimise(false);
  OnViewControllerMinimiseRequested(viewController);
  bringBackAfter(viewController);
}

void ViewControllersManager_core::bringBackAfter(const ViewController& gone) {
  if (isClosingAll) return;
  ViewController* wanted = GetViewControllerThatShouldBeActiveNow();
  if (wanted && wanted != &gone && wanted->ForceMinimised()) onViewControllerOpenedRequested(*wanted);
}

void ViewControllersManager_core::onViewControllerOpenHelpWindowRequested(
    const std::string& specificRuleLocalizationKey) {
  OnOpenHelpWindowRequested(specificRuleLocalizationKey);
}

void ViewControllersManager_core::CloseAllWindows() {
  isClosingAll = true;
  for (const auto& controller : ViewControllers) {
    if (controller && controller->State() != ViewState::CLOSED && controller->HasCloseButton()) {
      onViewControllerCloseRequested(*controller);
    }
  }
  isClosingAll = false;
}

void ViewControllersManager_core::KillAllCoroutines() {
  StopRoutines();
  if (BoardLoader_core) BoardLoader_core->StopRoutines();
  if (CameraControllerBase) CameraControllerBase->StopRoutines();
  for (const auto& controller : ViewControllers) {
    if (controller) controller->StopRoutines();
  }
}

}  // namespace game
