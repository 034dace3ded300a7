#include "game/rules/goods/GainCoinsSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void GainCoinsSystem::OnCreate() {
  currentActionSystem = &GetWorld().GetSystem<CurrentActionSystem>();
  playersSystem = &GetWorld().GetSystem<PlayersSystem>();
}

Entity GainCoinsSystem::CreateGetCoinsExpected(int32_t playerId, int32_t coinsCount) {
  return currentActionSystem->CreateExpected(playerId, ActionSkippability::CanBeSkipped, GainCoinsE{coinsCount});
}

void GainCoinsSystem::apply(Entity action) {
  playersSystem->ChangeCoinsValue(targetOf(action), GetWorld().Get<GainCoinsE>(action).CoinsQuantity);
}

void GainCoinsSystem::revert(Entity action) {
  playersSystem->ChangeCoinsValue(targetOf(action), -GetWorld().Get<GainCoinsE>(action).CoinsQuantity);
}

int32_t GainCoinsSystem::targetOf(Entity action) const {
  const auto& world = GetWorld();
  return world.Has<OtherPlayerActionTarget>(action) ? world.Get<OtherPlayerActionTarget>(action).OtherPlayerID
                                                    : world.Get<PlayerID>(action).Value;
}

}  // namespace game
