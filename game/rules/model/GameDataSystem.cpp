/*
 * Keeps the game-wide state in a GameData component on a single entity of the world. The undoable
 * setters alter a copy and pass it to change, which stores it and can leave the previous state as
 * a result for UndoResult to put back.
 */
#include "game/rules/model/GameDataSystem.h"

#include "engine/world/World.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Results.h"

namespace game {

void GameDataSystem::OnCreate() {
  auto& world = GetWorld();
  componentSystem = &world.GetSystem<AddAndRemoveComponentsSystem>();
  // A loaded or copied world may already hold this entity, whose state must survive, so a new one
  // is made only if none is found.
  gameDataEntity = world.Last(engine::With<GameData>());
  if (gameDataEntity) return;
  gameDataEntity = world.Create();
  GameData newGame{};
  newGame.CurrentTurnType = TurnType::Series;
  newGame.PlayerIdThatTriggeredEndGame = -1;
  world.Put(gameDataEntity, newGame);
}

GameData GameDataSystem::data() const {
  return GetWorld().Get<GameData>(gameDataEntity);
}

void GameDataSystem::SetAsInitialized() {
  GetWorld().Edit<GameData>(gameDataEntity).GameInitialized = true;
}

void GameDataSystem::SwitchToTurnType(Entity requester, TurnType turnTypeToSwitchTo, bool addResult) {
  GameData changed = data();
  changed.CurrentTurnType = turnTypeToSwitchTo;
  change(requester, changed, addResult);
}

void GameDataSystem::SetLastTurn(Entity requester, bool value, int32_t playerIdThatTriggered, bool addResult) {
  GameData changed = data();
  changed.LastTurn = value;
  changed.PlayerIdThatTriggeredEndGame = playerIdThatTriggered;
  change(requester, changed, addResult);
}

void GameDataSystem::SetGameEnded(Entity requester) {
  GameData changed = data();
  changed.GameEnded = true;
  change(requester, changed, true);
}

void GameDataSystem::change(Entity requester, const GameData& changed, bool addResult) {
  // Must be read before Set, or the record would hold the new state and undo nothing.
  const GameData previous = data();
  GetWorld().Set(gameDataEntity, changed);
  if (addResult) componentSystem->AddResult(requester, GameDataChangedResult{previous});
}

bool GameDataSystem::PlayerBoughtStartingGoods(int32_t playerId) const {
  return HasPlayer(data().PlayersThatBoughtStartingGoods, playerId);
}

void GameDataSystem::SetPlayerBoughtStartingGoods(int32_t playerId, bool value) {
  auto& players = GetWorld().Edit<GameData>(gameDataEntity).PlayersThatBoughtStartingGoods;
  players = WithPlayer(players, playerId, value);
}

void GameDataSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<GameDataChangedResult>(entity)) return;
  // Restores the whole snapshot, so records must be undone newest first. After a switch from
  // Series to Parallel and then SetLastTurn, undoing the switch first would let the second record
  // bring Parallel back.
  world.Set(gameDataEntity, world.Get<GameDataChangedResult>(entity).PrevGameData);
}

}  // namespace game
