#pragma once

#include <string>

#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/manager/ViewState.h"

namespace game {

class BaseMinimizedView;

/// The controller of a window in the running game. It raises requests to open, close or minimise the window, and
/// ViewControllersManager_core decides on them.
class ViewController : public engine::Component, public IAnimatable {
public:
  /// The view of the window. If it isn't set, the view on the same node is used.
  engine::Ref<BaseMinimizedView> View;
  /// What keyboard and gamepad select when the window opens.
  engine::Ref<SelectableComponent> DefaultSelectable;
  /// The key of the title in the rulebook under which this window is explained.
  std::string ViewSpecificRuleLocalizationKey;
  bool BackgroundVisible = false;
  /// Whether the window opens and closes without a sound.
  bool SilentView = false;

  using ControllerEvent = engine::Event<void(ViewController&)>;
  ControllerEvent OpenedRequested;
  ControllerEvent ClosedRequested;
  ControllerEvent MinimisedRequested;
  ControllerEvent OnStartedOpening;
  ControllerEvent OnOpened;
  /// Raised when the window begins to close or to be minimised.
  ControllerEvent OnStartedClosing;
  /// Raised when the window has been closed or minimised.
  ControllerEvent OnClosed;
  engine::Event<void(const std::string& specificRuleLocalizationKey)> OnOpenHelpWindowRequested;
  /// Asks a subscriber for the window that the player needs for his present decision. Null if he needs none.
  engine::Event<ViewController*()> GetViewControllerThatShouldBeActiveNow;

  virtual ViewState State() const;
  bool IsAnimating() const override;
  bool IsChangingState() const { return IsAnimating(); }
  virtual bool IsBackgroundVisible() const { return BackgroundVisible; }
  bool HasCloseButton() const;
  /// Whether the manager has minimised the window to make room for another one. The window opens again when the other
  /// one has closed.
  bool ForceMinimised() const { return forceMinimised; }

  // Requests to open, close or minimise the window. Buttons and input states make them.
  virtual void RequestOpening() { OpenedRequested(*this); }
  virtual void RequestClosing() { ClosedRequested(*this); }
  virtual void RequestMinimising() { MinimisedRequested(*this); }

  // Opens, closes or minimises the window. The manager calls these functions.
  virtual void Open(bool animating);
  virtual void Close(bool animating);
  virtual void Minimise(bool forceMinimised);

  virtual void SelectDefaultSelectable();
  /// Updates the window from the game model. It may be called before the window was ever opened. Windows that an input
  /// state fills don't override it.
  virtual void Refresh() {}

protected:
  void OnCreated() override;
  void OnEnabled() override;

  virtual void OnViewOpened() { OnOpened(*this); }
  virtual void OnViewClosed() { OnClosed(*this); }
  virtual void OnViewChangeStateRequested();
  virtual void OnHelpInfoRequested() { OnOpenHelpWindowRequested(ViewSpecificRuleLocalizationKey); }
  /// Lets a gamepad press the buttons in the corners of the window without selecting them.
  virtual void onControllerButtonDown(ActionType buttonType, int controllerId);

  /// Subscribes to the events of a view. The events are ignored while `View` refers to another view.
  void listenTo(BaseMinimizedView& view);

private:
  void tellStartedClosing(bool silently);

  bool forceMinimised = false;
};

}  // namespace game
