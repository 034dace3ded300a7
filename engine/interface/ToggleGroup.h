#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Toggle;

/// Toggles of which at most one is on.
class ToggleGroup : public Component {
public:
  /// Whether the user may switch off the only toggle that is on.
  bool AllowsNone = false;

  Toggle* Active() const;
  bool HasOthersOn(const Toggle& toggle) const;
  const std::vector<Toggle*>& Members() const { return members; }
  void SwitchAllOff();

private:
  friend class Toggle;
  std::vector<Toggle*> members;
};

}  // namespace engine
