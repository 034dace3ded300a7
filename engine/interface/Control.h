#pragma once

#include <array>
#include <glm/vec4.hpp>

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace engine {

class Graphic;

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

/// The tint of a control in each state.
struct ControlColors {
  glm::vec4 Normal{1};
  glm::vec4 Highlighted{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 Pressed{0.78f, 0.78f, 0.78f, 1};
  glm::vec4 Selected{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 Disabled{0.78f, 0.78f, 0.78f, 0.5f};
  /// A factor for all tints. Above 1, a tint can be brighter than the graphic itself.
  float Multiplier = 1;
  double FadeTime = 0.1;

  const glm::vec4& Of(ControlState state) const;
};

/// Base of everything that the user can operate. A control shows its state, can be selected, and knows its neighbours
/// for navigation by keys.
class Control : public Element,
                public PointerEnterHandler,
                public PointerExitHandler,
                public PointerDownHandler,
                public PointerUpHandler,
                public SelectionHandler,
                public MoveHandler {
public:
  enum class Transition { None, Tint };

  /// Whether the control itself is switched on, without regard to the groups above it.
  bool IsSwitchedInteractable() const { return interactable; }
  /// Whether the control reacts: it is switched on, and so are all groups above it.
  bool IsInteractable() const;
  void SetInteractable(bool value);

  /// The graphic that shows the state. By default it is that of the same element.
  Graphic* Target() const { return target.Get(); }
  void SetTarget(const Ref<Graphic>& graphic);
  const ControlColors& Colors() const { return colors; }
  void SetColors(const ControlColors& value);
  Transition GetTransition() const { return transition; }
  void SetTransition(Transition value);

  /// The state to be shown. A control that only its group has switched off keeps its normal look.
  ControlState State() const;
  void RefreshState(bool instant = false);

  void Select();
  bool IsSelected() const { return selected; }
  Control* Neighbour(Direction direction) const { return neighbours[static_cast<size_t>(direction)].Get(); }
  void SetNeighbour(Direction direction, const Ref<Control>& control);

  void OnPointerEnter(Pointer& pointer) override;
  void OnPointerExit(Pointer& pointer) override;
  void OnPointerDown(Pointer& pointer) override;
  void OnPointerUp(Pointer& pointer) override;
  void OnSelected() override;
  void OnDeselected() override;
  void OnMove(Direction direction) override;

protected:
  /// Shows the state by the tint. Override it for another look.
  virtual void ShowState(ControlState state, bool instant);
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  Ref<Graphic> target;
  ControlColors colors;
  Transition transition = Transition::Tint;
  std::array<Ref<Control>, 4> neighbours;
  bool interactable = true;
  bool pointerInside = false;
  bool pressed = false;
  bool selected = false;
};

}  // namespace engine
