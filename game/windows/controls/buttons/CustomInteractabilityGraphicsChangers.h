#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/windows/controls/buttons/GraphicsContent.h"
#include "game/windows/controls/buttons/ICustomInteractable.h"

namespace game {

/// Base of the components that show the state of the control on the same node, and whether it is available.
class CustomInteractabilityGraphicsChangerBase_core : public engine::Component {
public:
  virtual void DoStateTransition(engine::ControlState state, bool instant) = 0;
  virtual void RefreshCustomInteractabilityGraphics(bool customInteractable) = 0;
  virtual void RequestRefreshOfGraphics() {}

protected:
  /// The control on the same node. If there is none, that is logged, and the result is null.
  ICustomInteractable* customInteractableComponent();
};

/// Tints all graphics of the control by its state. An unavailable control gets the colour of a disabled one.
class DefaultCustomInteractabilityGraphicsChanger_core : public CustomInteractabilityGraphicsChangerBase_core {
public:
  void DoStateTransition(engine::ControlState state, bool instant) override;
  void RefreshCustomInteractabilityGraphics(bool customInteractable) override;

protected:
  void tint(engine::ControlState state, bool instant);

private:
  GraphicsContent content;
};

/// Fades an overlay in while the control is unavailable.
class SimpleOverlayCustomInteractabilityGraphics_core : public DefaultCustomInteractabilityGraphicsChanger_core {
public:
  engine::Ref<engine::ElementGroup> Overlay;

  void DoStateTransition(engine::ControlState state, bool instant) override { tint(state, instant); }
  void RefreshCustomInteractabilityGraphics(bool customInteractable) override;
};

}  // namespace game
