#pragma once

#include "engine/world/World.h"
#include "game/rules/model/GameTypes.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Detects the end of a game. The last round begins when a player has built his last house, or the last card was
/// bought.
class DetermineGameEndSystem : public engine::System, public IAfterActionUpdate {
public:
  void AfterActionUpdate(Entity currentActionEntity) override;
  /// Whether every player has had his last turn. To be called at the end of a turn, before the next player's turn
  /// begins.
  bool DetermineIfGameEnded() const;

private:
  EndGameReason reasonForLastTurn() const;
};

}  // namespace game
