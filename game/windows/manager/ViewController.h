#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/manager/ViewState.h"

namespace game {

class BaseMinimizedView;

/// A window of the running game. It never decides by itself whether it may open: it asks, and the manager of all
/// windows decides.
class ViewController : public engine::Component, public IAnimatable {
public:
  /// That of the same node if it is not set.
  engine::Ref<BaseMinimizedView> View;
  /// Where the selection of keyboard and gamepad stands when the window opens.
  engine::Ref<SelectableComponent> DefaultSelectable;
  /// Its line that says what has to be chosen, if there is one.
  engine::Ref<engine::Label> Question;
  /// The place in the rulebook that explains this window.
  std::string ViewSpecificRuleLocalizationKey;
  bool BackgroundVisible = false;
  /// Makes no sound when it opens or closes.
  bool SilentView = false;

  using ControllerEvent = engine::Event<void(ViewController&)>;
  ControllerEvent OpenedRequested;
  ControllerEvent ClosedRequested;
  ControllerEvent MinimisedRequested;
  ControllerEvent OnStartedOpening;
  ControllerEvent OnOpened;
  /// It begins to close or to be minimised.
  ControllerEvent OnStartedClosing;
  /// It is closed or minimised.
  ControllerEvent OnClosed;
  engine::Event<void(const std::string& specificRuleLocalizationKey)> OnOpenHelpWindowRequested;
  /// Answers with the window that the player needs for what he has to do now, if there is one.
  engine::Event<ViewController*()> GetViewControllerThatShouldBeActiveNow;

  virtual ViewState State() const;
  bool IsAnimating() const override;
  bool IsChangingState() const { return IsAnimating(); }
  virtual bool IsBackgroundVisible() const { return BackgroundVisible; }
  bool HasCloseButton() const;
  /// The manager has minimised it to make room for another window, and brings it back.
  bool ForceMinimised() const { return forceMinimised; }

  // Buttons and input states ask with these.
  virtual void RequestOpening() { OpenedRequested(*this); }
  virtual void RequestClosing() { ClosedRequested(*this); }
  virtual void RequestMinimising() { MinimisedRequested(*this); }

  // The manager answers with these.
  virtual void Open(bool animating);
  virtual void Close(bool animating);
  virtual void Minimise(bool forceMinimised);

  virtual void SelectDefaultSelectable();
  /// Its question stands out for a moment: the player has confirmed too early.
  void AskAgain();
  /// Shows what the model says now. It may be called before the window was ever opened. Those that an input state fills
  /// in have nothing to refresh.
  virtual void Refresh() {}

protected:
  void OnCreated() override;
  void OnEnabled() override;

  virtual void OnViewOpened() { OnOpened(*this); }
  virtual void OnViewClosed() { OnClosed(*this); }
  virtual void OnViewChangeStateRequested();
  virtual void OnHelpInfoRequested() { OnOpenHelpWindowRequested(ViewSpecificRuleLocalizationKey); }
  /// With a gamepad the window is closed and explained without being led to its corners.
  virtual void onControllerButtonDown(ActionType buttonType, int controllerId);

  /// Hears of that view while it is the one that is used.
  void listenTo(BaseMinimizedView& view);

private:
  void tellStartedClosing(bool silently);

  bool forceMinimised = false;
};

}  // namespace game
