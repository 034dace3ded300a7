#pragma once

#include <cstdint>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/DataRecords.h"

namespace game {

class ForumTilesSystem;
class NewGameData;
class RandomizerSystem;
class RulesSystem;
class StorehouseSystem;
enum class PlayerColor : int32_t;
enum class PlayerType : int32_t;

/// The players: who they are, where they sit, and who belongs to whom. A question that finds nobody is answered with
/// the null entity, -1, Invalid or false.
class PlayersSystem : public engine::System {
public:
  /// The seats of a new game with their storehouses, in a drawn turn order. In team play the first members of all teams
  /// play one after the other, then their partners in the same order.
  void CreatePlayersEntities(const NewGameData& newGameData);
  /// Partners, starting coins, the first title holder and the storehouses.
  void SetupPlayers();

  /// Leaves no undo record: a rule that changes coins takes it back itself.
  void ChangeCoinsValue(Entity playerEntity, int32_t change);
  void ChangeCoinsValue(int32_t playerId, int32_t change) { ChangeCoinsValue(GetPlayerEntityWithID(playerId), change); }

  int32_t GetPlayersCount() const;
  int32_t GetAIPlayersCount() const;
  std::vector<PlayerData> GetPlayersData() const;

  Entity GetPlayerEntityWithID(int32_t playerId) const;
  PlayerType GetPlayerType(int32_t playerId) const;
  bool IsPlayerAI(int32_t playerId) const;
  PlayerColor GetPlayerColor(int32_t playerId) const;

  // Turn order. Neighbours wrap around.
  Entity GetPlayerEntityWithOrder(int32_t order) const;
  int32_t GetPlayerOrderWithId(int32_t playerId) const;
  int32_t GetPlayerIdWithOrder(int32_t order) const;
  std::vector<int32_t> GetPlayersIdsInOrder() const;
  Entity GetNextPlayer(int32_t order) const { return neighbour(order, 1); }
  Entity GetPreviousPlayerBasedOnGivenOrder(int32_t order) const { return neighbour(order, -1); }
  int32_t GetNextPlayerId(int32_t playerId) const;
  int32_t GetPreviousPlayerIdBasedOnGivenId(int32_t playerId) const;
  /// The player himself if he is human.
  int32_t GetFirstHumanPlayerIdInTurnOrder(int32_t playerId) const;
  /// The nearest one before the player; 0 where there is none.
  int32_t GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(int32_t playerId) const;

  // Team play.
  int32_t GetPartnersId(int32_t playerId) const;
  bool IsPlayerWithOrderASecondTeammate(int32_t order) const;
  bool IsPlayerWithIdASecondTeammate(int32_t playerId) const;

  /// How many steps an Architect gives: one for each colonist on the board, and what map and forum tiles add.
  int32_t GetMaximumPossibleMoveRange(Entity storehouseEntity) const;
  int32_t GetMaximumPossibleMoveRange(int32_t playerId) const;
  int32_t GetNumberOfColonistsOnBoard(int32_t playerId) const;

protected:
  void OnCreate() override;

private:
  template <typename T>
  Entity findPlayer(int32_t value) const;
  Entity neighbour(int32_t order, int32_t step) const;
  int32_t idOf(Entity player) const;
  std::vector<int32_t> drawOrder(const NewGameData& newGameData) const;
  void addTeamplayComponentToAllPlayers();

  RulesSystem* rulesSystem = nullptr;
  StorehouseSystem* storehouseSystem = nullptr;
  ForumTilesSystem* forumTilesSystem = nullptr;
  RandomizerSystem* randomizerSystem = nullptr;
};

}  // namespace game
