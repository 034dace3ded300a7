#include "game/gameplay/controller/InputStates.h"

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

std::unique_ptr<GameplayControllerState> InputStates::Make(std::string_view name) const {
  const auto found = factories.find(name);
  return found == factories.end() ? nullptr : found->second();
}

}  // namespace game
