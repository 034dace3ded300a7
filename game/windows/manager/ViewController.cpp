#include "game/windows/manager/ViewController.h"

#include <fmt/format.h>

#include "engine/interface/ScrollView.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/manager/ViewControllersManager_core.h"

namespace game {

void ViewController::OnCreated() {
  if (!View) View = GetNode().Find<BaseMinimizedView>();
  if (!View) {
    DebugLogger_core::LogError(fmt::format("The window {} has no BaseMinimizedView", GetNode().Name));
    return;
  }
  listenTo(*View);
}

void ViewController::listenTo(BaseMinimizedView& view) {
  // Subscribed even while this component is disabled: a minimised view deactivates the node before it raises
  // OnViewClosed.
  const auto listen = [this](BaseMinimizedView::ViewEvent& event, void (ViewController::*call)()) {
    Listen(event, [this, call](BaseMinimizedView& sender) {
      if (View == &sender) (this->*call)();
    });
  };
  listen(view.OnViewOpened, &ViewController::OnViewOpened);
  listen(view.OnViewClosed, &ViewController::OnViewClosed);
  listen(view.OnHelpRequested, &ViewController::OnHelpInfoRequested);
  listen(view.OnViewChangeStateRequested, &ViewController::OnViewChangeStateRequested);
}

void ViewController::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown, &ViewController::onControllerButtonDown);
}

ViewState ViewController::State() const {
  return View ? View->ViewState() : ViewState::CLOSED;
}

bool ViewController::IsAnimating() const {
  return View && View->IsViewAnimating();
}

bool ViewController::HasCloseButton() const {
  return View && View->HasCloseButton();
}

void ViewController::onControllerButtonDown(ActionType buttonType, int /*controllerId*/) {
  const auto* manager = GetNode().FindAbove<ViewControllersManager_core>();
  if (!View || State() != ViewState::OPENED || (manager && manager->IsCovered())) return;
  if (buttonType == ActionType::RightStickPressed) View->ClickOnCloseButton();
  if (buttonType == ActionType::Help && View->HelpButton) OnHelpInfoRequested();
}

void ViewController::Open(bool animating) {
  GetNode().SetActive(true);
  if (!View) return;
  // A closed window opens at the beginning of its contents, and a minimised one comes back as it was.
  if (State() == ViewState::CLOSED) {
    for (auto* scrolled : View->GetNode().FindAllBelow<engine::ScrollView>()) scrolled->SetNormalizedPosition({0, 1});
  }
  if (GetViewControllerThatShouldBeActiveNow.HasListeners()) {
    View->SetMinimizedIcon(GetViewControllerThatShouldBeActiveNow() == this);
  }
  if (OnStartedOpening.HasListeners() && State() != ViewState::OPENED) {
    if (!SilentView) FxSingleton_core::Instance().PlayWindowOpenFx();
    OnStartedOpening(*this);
  }
  View->Open(animating);
  SelectDefaultSelectable();
}

void ViewController::Close(bool animating) {
  if (!View) return;
  tellStartedClosing(SilentView);
  View->Close(animating);
}

void ViewController::Minimise(bool isForced) {
  forceMinimised = isForced;
  if (!View) return;
  tellStartedClosing(false);
  View->Minimise(true);
}

void ViewController::tellStartedClosing(bool silently) {
  if (!OnStartedClosing.HasListeners() || State() != ViewState::OPENED) return;
  if (!silently) FxSingleton_core::Instance().PlayWindowCloseFx();
  OnStartedClosing(*this);
}

void ViewController::SelectDefaultSelectable() {
  if (DefaultSelectable) {
    DefaultSelectable->Enter(NavigationDirection::RIGHT);
  } else if (auto* whole = View ? View->GetNode().Find<SelectableComponentContainer>() : nullptr) {
    whole->Enter(NavigationDirection::INVALID);
  }
}

void ViewController::OnViewChangeStateRequested() {
  if (State() != ViewState::OPENED) {
    RequestOpening();
  } else if (View->RequestedMinimise()) {
    RequestMinimising();
  } else {
    RequestClosing();
  }
}

}  // namespace game
