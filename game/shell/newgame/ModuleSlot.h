#pragma once

#include "engine/interface/Button.h"

namespace game {

/// The modules that a content pack brings.
class ModuleSlot : public engine::Component {
public:
  /// The key of the title in the rulebook under which these modules are explained.
  std::string RulebookKey;
  engine::Ref<engine::Button> HelpButton;
  /// The question mark on the help button. Hidden if there is no rulebook.
  engine::Ref<engine::Node> HelpSign;
};

}  // namespace game
