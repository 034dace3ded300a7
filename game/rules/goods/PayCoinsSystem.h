#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class PlayersSystem;

/// The action of paying coins. In team play, the partner pays what the player lacks.
class PayCoinsSystem : public ActionSystem<PayCoinsE, PayCoinsA> {
public:
  Entity CreatePayCoinsExpected(int32_t playerId, int32_t coinsCount);
  bool PlayerHaveEnoughCoins(int32_t playerId, int32_t coinsCost) const;
  /// The coins that the player still has to pay in his pending actions.
  int32_t GetOwedCoins(int32_t playerId) const;
  /// How many of his own coins the player can spend on forum tiles, so that he and his partner can still pay what he
  /// owes. The partner doesn't pay for tiles.
  int32_t GetFreeCoins(int32_t playerId) const;

protected:
  void OnCreate() override;
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  /// The coins of a player; 0 if there is no such player.
  int32_t coinsOf(int32_t playerId) const;

  CurrentActionSystem* currentActionSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
};

}  // namespace game
