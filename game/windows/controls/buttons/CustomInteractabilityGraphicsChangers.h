#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/windows/controls/buttons/GraphicsContent.h"
#include "game/windows/controls/buttons/ICustomInteractable.h"

namespace game {

/// Shows whether the control on the same node is available.
class CustomInteractabilityGraphicsChangerBase_core : public engine::Component {
public:
  virtual void DoStateTransition(engine::ControlState state, bool instant) = 0;
  virtual void RefreshCustomInteractabilityGraphics(bool customInteractable) = 0;
  virtual void RequestRefreshOfGraphics() {}

protected:
  /// None is logged.
  ICustomInteractable* customInteractableComponent();
};

/// All graphics take the control's colour of a disabled one while it is not available.
class DefaultCustomInteractabilityGraphicsChanger_core : public CustomInteractabilityGraphicsChangerBase_core {
public:
  void DoStateTransition(engine::ControlState state, bool instant) override;
  void RefreshCustomInteractabilityGraphics(bool customInteractable) override;

protected:
  void tint(engine::ControlState state, bool instant);

private:
  GraphicsContent content;
};

/// Something is laid over a control that is not available.
class SimpleOverlayCustomInteractabilityGraphics_core : public DefaultCustomInteractabilityGraphicsChanger_core {
public:
  engine::Ref<engine::ElementGroup> Overlay;

  void DoStateTransition(engine::ControlState state, bool instant) override { tint(state, instant); }
  void RefreshCustomInteractabilityGraphics(bool customInteractable) override;
};

}  // namespace game
