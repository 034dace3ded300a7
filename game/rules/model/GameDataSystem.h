#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Interfaces.h"
#include "game/rules/model/State.h"

namespace game {

class AddAndRemoveComponentsSystem;

/// The state of the whole game: its set-up, the kind of turns, and its end.
class GameDataSystem : public engine::System, public IUndoResult {
public:
  bool IsGameInitialized() const { return data().GameInitialized; }
  void SetAsInitialized();

  TurnType GetCurrentTurnType() const { return data().CurrentTurnType; }
  bool IsInParallelTurn() const { return GetCurrentTurnType() == TurnType::Parallel; }
  void SwitchToTurnType(Entity requester, TurnType turnTypeToSwitchTo, bool addResult);

  bool IsLastTurn() const { return data().LastTurn; }
  int32_t GetPlayerIdThatTriggeredEndGame() const { return data().PlayerIdThatTriggeredEndGame; }
  void SetLastTurn(Entity requester, bool value, int32_t playerIdThatTriggered, bool addResult);
  bool IsGameEnded() const { return data().GameEnded; }
  void SetGameEnded(Entity requester);

  bool PlayerBoughtStartingGoods(int32_t playerId) const;
  /// Sets whether the player has had his chance to buy starting goods. Leaves no undo record: BuyStartingGoodsSystem
  /// undoes it itself.
  void SetPlayerBoughtStartingGoods(int32_t playerId, bool value);

  void UndoResult(Entity entity) override;

protected:
  void OnCreate() override;

private:
  GameData data() const;
  void change(Entity requester, const GameData& changed, bool addResult);

  Entity gameDataEntity;
  AddAndRemoveComponentsSystem* componentSystem = nullptr;
};

}  // namespace game
