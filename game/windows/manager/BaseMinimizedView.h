#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
#include "engine/motion/Motion.h"
#include "game/windows/controls/buttons/CloseOrMinimizeButton.h"
#include "game/windows/manager/ViewState.h"
#include "game/windows/manager/WindowBackground.h"
#include "game/windows/screen/BoundsManager.h"

namespace game {

/// What is seen of a window: it grows to its place when it opens, and shrinks to another one when it closes or is
/// minimised.
class BaseMinimizedView : public engine::Element {
public:
  // Its parts. All of them may be missing.
  engine::Ref<engine::Node> MainWindow;
  /// Holds the window, fades with it and keeps clicks from the board.
  engine::Ref<engine::ElementGroup> Overlay;
  engine::Ref<engine::Node> OpenedPlace;
  engine::Ref<engine::Node> ClosedPlace;
  engine::Ref<engine::Node> MinimisedPlace;
  engine::Ref<game::WindowBackground> WindowBackground;
  engine::Ref<game::BoundsManager> BoundsManager;
  engine::Ref<CloseOrMinimizeButton> CloseButton;
  engine::Ref<engine::Button> HelpButton;
  float MinWindowWidth = 800;
  float MaxWindowWidth = 1600;
  /// Whether its node is switched off while it is closed or minimised.
  bool DeactivateObject = true;

  using ViewEvent = engine::Event<void(BaseMinimizedView&)>;
  ViewEvent OnViewOpened;
  /// Also when it has been minimised.
  ViewEvent OnViewClosed;
  ViewEvent OnHelpRequested;
  /// The user has clicked on the button in the corner, or beside the window.
  ViewEvent OnViewChangeStateRequested;

  /// What was asked for last. The look follows.
  game::ViewState ViewState() const { return viewState; }
  /// The last click asked to minimise it, not to close it.
  bool RequestedMinimise() const { return requestedMinimise; }
  virtual bool IsViewAnimating() const;

  void Open(bool animating) { proceedChangeState(game::ViewState::OPENED, animating); }
  void Close(bool animating) { proceedChangeState(game::ViewState::CLOSED, animating); }
  void Minimise(bool animating) { proceedChangeState(game::ViewState::MINIMISED, animating); }
  void SetMinimizedIcon(bool minimized);
  /// As a submit of the keyboard would.
  void ClickOnCloseButton();
  bool HasCloseButton() const { return static_cast<bool>(CloseButton); }

protected:
  void OnCreated() override;
  void OnStarted() override;

  virtual void setClosedState();
  virtual void setOpenedState();
  virtual void setMinimisedState();
  virtual void onOpenedCompleted();
  virtual void onClosedCompleted();
  virtual void onMinimisedCompleted();

private:
  void proceedChangeState(game::ViewState newState, bool animating);
  engine::Routine waitForLayoutersAndChangeState(game::ViewState newState, bool animating);
  void changeState(game::ViewState newState, bool animating);
  void shrinkTo(const engine::Ref<engine::Node>& place);
  void moveTo(const engine::Ref<engine::Node>& place);
  void setWidth();
  void screenSizeChanged();
  void closeRequested();

  game::ViewState viewState = game::ViewState::CLOSED;
  bool requestedMinimise = false;
  engine::Motion animation;
};

}  // namespace game
