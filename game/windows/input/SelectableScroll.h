#pragma once

#include "engine/scene/Component.h"

namespace game {

/// Lets the right stick, or the keys that stand for it, scroll the content on whose node it is: a text has nothing that
/// could be selected.
class SelectableScroll : public engine::Component {
protected:
  void OnUpdate() override;

private:
  bool isScrolled() const;
};

}  // namespace game
