#pragma once

#include "engine/interface/Control.h"

namespace game {

/// A control that can be marked as unavailable and still be clicked, for example to tell the user why. It then looks
/// and sounds unavailable, and its subscribers decide what a click does.
struct ICustomInteractable {
  virtual ~ICustomInteractable() = default;
  virtual bool IsCustomInteractable() const = 0;
  virtual void SetCustomInteractable(bool value) = 0;
  virtual engine::ControlState CustomSelectionState() const = 0;
};

}  // namespace game
