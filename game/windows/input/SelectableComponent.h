#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "game/windows/input/ActionType.h"

namespace game {

NavigationDirection OppositeOf(NavigationDirection direction);

/// Shows that a component is selected.
class SelectableComponentGraphics : public engine::Component {
public:
  virtual void Show() = 0;
  virtual void Hide() = 0;
};

/// Something that keyboard and gamepad can select. Only the selected component is enabled, so that it alone receives
/// the input.
class SelectableComponent : public engine::Component {
public:
  engine::Event<void()> OnEnter;
  /// Raised when the component is no longer selected. If a direction led away from it, the event is raised twice.
  engine::Event<void()> OnExit;
  /// Raised after a direction has moved the selection from this component to a neighbour.
  engine::Event<void(SelectableComponent& exitFrom, SelectableComponent& exitTo)> OnExitInfo;
  engine::Event<void(bool autoClick)> OnClicked;

  SelectableComponent* GetSelectableInDirection(NavigationDirection direction) const;
  void SetSelectableInDirection(NavigationDirection direction, SelectableComponent* selectable);
  /// Makes two components neighbours of each other.
  void Connect(NavigationDirection direction, SelectableComponent& selectable);

  engine::Ref<SelectableComponentGraphics> Graphics;
  std::vector<engine::Ref<SelectableComponentGraphics>> AdditionalGraphics;
  /// Whether selecting the component also clicks it.
  bool ClickOnEnter = false;
  /// Whether a SelectableComponentContainer never selects the component, and never moves the selection away from it.
  bool IgnoreOnAutomaticTransitions = false;
  /// Whether the keyboard can move the selection away from the component.
  bool InteractableWhenOnKeyboard = true;
  bool CanBeClicked = true;
  /// The corner at which the sign of the Confirm button is shown, in parts of the size from 0 to 1. Most controls have
  /// nothing in their lower right corner.
  glm::vec2 SignCorner{1, 0};
  bool IsSelected() const { return selected; }

  /// Whether the component can be selected now.
  virtual bool IsActive() const = 0;
  /// Whether the component uses a direction itself, as sliders do, so that the selection stays.
  virtual bool Uses(NavigationDirection /*direction*/) const { return false; }
  /// Selects this component. If it isn't active, its neighbours in the given direction are tried one after the other.
  /// Returns false if none of them is active.
  virtual bool Enter(NavigationDirection fromDirection);
  /// Selects like Enter, but shows the selection only at the user's next input. That input does nothing else.
  bool SilentEnter(NavigationDirection fromDirection);
  bool CanEnter(NavigationDirection fromDirection) { return firstActive(fromDirection) != nullptr; }
  void Exit();

protected:
  void OnCreated() override;
  void OnEnabled() override;

  virtual void onDirectionSelected(NavigationDirection direction);
  virtual void onButtonDown(ActionType action, int controllerId);
  virtual void onConfirmClicked(bool autoClick) = 0;
  virtual void onClick(bool autoClick);
  virtual void onEnter() { OnEnter(); }
  virtual void onExit() { OnExit(); }
  virtual void onTooltipValueChanged(bool /*value*/) {}

private:
  SelectableComponent* firstActive(NavigationDirection direction);
  void enterHere(bool silently);
  void tellEntered();
  void showGraphics();
  void hideGraphics();

  std::array<engine::Ref<SelectableComponent>, 5> neighbours;
  bool selected = false;
  bool isSilent = false;
};

}  // namespace game
