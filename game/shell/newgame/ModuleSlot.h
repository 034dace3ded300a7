#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// The modules that a content pack brings.
class ModuleSlot : public engine::Component {
public:
  TolvarineDLC Dlc{};
  /// The place in the rulebook that explains them.
  std::string RulebookKey;
  engine::Ref<engine::Button> HelpButton;
};

}  // namespace game
