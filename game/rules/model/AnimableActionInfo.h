#pragma once

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// An action that was applied, as its animations see it.
struct AnimableActionInfo {
  explicit AnimableActionInfo(int32_t playerId) : PlayerId(playerId) {}

  /// A local player sees his own moves at once, and their repetition like those of others.
  bool ShouldBeTreatedAsLocalHuman() const { return IsLocalHumanPlayer && !FromReplay; }

  bool FromReplay = false;
  int32_t PlayerId;
  bool IsLocalHumanPlayer = false;
  std::vector<engine::Record> IComponentDataList;
  std::vector<std::vector<engine::Record>> IBufferElementDataList;
  /// Of a card taken from a list: the personality that the same move chooses for it.
  PersonalityType SelectedPersonalityTypeForSelectCardAction = PersonalityType::NoType;
};

}  // namespace game
