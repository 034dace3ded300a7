#pragma once

#include "engine/interface/Label.h"
#include "game/foundation/ClientAppVersion.h"

namespace game {

/// Shows the version of the program in the label of its node.
class GameVersionDisplayer : public engine::Component {
protected:
  void OnEnabled() override { GetNode().Find<engine::Label>()->SetText("v" + std::string(ClientAppVersion())); }
};

}  // namespace game
