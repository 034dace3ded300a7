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

/// A place where the selection of keyboard and gamepad can stand. Only the selected one is switched on, so that it
/// alone hears what the user does.
class SelectableComponent : public engine::Component {
public:
  engine::Event<void()> OnEnter;
  /// A direction that leads away raises it twice: when the other one is entered, and when that is done.
  engine::Event<void()> OnExit;
  /// A direction led away from here, to the neighbour in that direction.
  engine::Event<void(SelectableComponent& exitFrom, SelectableComponent& exitTo)> OnExitInfo;
  engine::Event<void(bool autoClick)> OnClicked;

  SelectableComponent* GetSelectableInDirection(NavigationDirection direction) const;
  void SetSelectableInDirection(NavigationDirection direction, SelectableComponent* selectable);
  /// Both ways.
  void Connect(NavigationDirection direction, SelectableComponent& selectable);

  engine::Ref<SelectableComponentGraphics> Graphics;
  std::vector<engine::Ref<SelectableComponentGraphics>> AdditionalGraphics;
  /// Entering it is a click too.
  bool ClickOnEnter = false;
  /// Containers neither choose it nor lead away from it.
  bool IgnoreOnAutomaticTransitions = false;
  /// Whether directions of the keyboard lead away from it.
  bool InteractableWhenOnKeyboard = true;
  bool CanBeClicked = true;
  /// Where the sign of the button that chooses it stands: most controls have nothing in their lower right corner.
  glm::vec2 SignCorner{1, 0};
  bool IsSelected() const { return selected; }

  /// Whether it can be selected now.
  virtual bool IsActive() const = 0;
  /// Whether it uses that direction itself, so that the selection stays.
  virtual bool Uses(NavigationDirection /*direction*/) const { return false; }
  /// Selects this one, or the first active one from here on in that direction. False if there is none.
  virtual bool Enter(NavigationDirection fromDirection);
  /// The same, but nothing shows it until the user's next input, which is used up by that.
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
  /// False right after a click.
  bool canClick() const;

private:
  SelectableComponent* firstActive(NavigationDirection direction);
  void enterHere(bool silently);
  void tellEntered();
  void showGraphics();
  void hideGraphics();

  std::array<engine::Ref<SelectableComponent>, 5> neighbours;
  bool selected = false;
  bool isSilent = false;
  int clickFrame = -2;
};

}  // namespace game
