#pragma once

#include <array>
#include <glm/vec4.hpp>

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace engine {

class Graphic;

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

/// How the colour of a control shows its state.
struct ControlColors {
  glm::vec4 Normal{1};
  glm::vec4 Highlighted{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 Pressed{0.78f, 0.78f, 0.78f, 1};
  glm::vec4 Selected{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 Disabled{0.78f, 0.78f, 0.78f, 0.5f};
  /// Lets tints be brighter than the graphic.
  float Multiplier = 1;
  double FadeTime = 0.1;

  const glm::vec4& Of(ControlState state) const;
};

/// Something that the user can operate: it shows its state, can be selected, and knows its neighbours.
class Control : public Element,
                public PointerEnterHandler,
                public PointerExitHandler,
                public PointerDownHandler,
                public PointerUpHandler,
                public SelectionHandler,
                public MoveHandler {
public:
  enum class Transition { None, Tint };

  /// Its own switch.
  bool IsSwitchedInteractable() const { return interactable; }
  /// Also all groups above let it react.
  bool IsInteractable() const;
  void SetInteractable(bool value);

  /// What shows the state: at first the graphic of the same element.
  Graphic* Target() const { return target.Get(); }
  void SetTarget(const Ref<Graphic>& graphic);
  const ControlColors& Colors() const { return colors; }
  void SetColors(const ControlColors& value);
  Transition GetTransition() const { return transition; }
  void SetTransition(Transition value);

  /// Who only has to wait, because of a group, looks as always.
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
  /// Shows the state. Controls with a look of their own override it.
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
