#pragma once

#include "engine/interface/Control.h"

namespace game {

/// Can be marked as unavailable and still be clicked: it then looks and sounds so, and whoever listens decides what to
/// do.
struct ICustomInteractable {
  virtual ~ICustomInteractable() = default;
  virtual bool IsCustomInteractable() const = 0;
  virtual void SetCustomInteractable(bool value) = 0;
  virtual engine::ControlState CustomSelectionState() const = 0;
};

}  // namespace game
