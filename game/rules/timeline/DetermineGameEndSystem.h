#pragma once

#include "engine/world/World.h"
#include "game/rules/model/GameTypes.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Finds the end of a game. The last round begins when somebody has built his last house or bought the last card.
class DetermineGameEndSystem : public engine::System, public IAfterActionUpdate {
public:
  void AfterActionUpdate(Entity currentActionEntity) override;
  /// Asked at the end of a turn, while its player still holds it: whether everybody has had his last turn.
  bool DetermineIfGameEnded() const;

private:
  EndGameReason reasonForLastTurn() const;
};

}  // namespace game
