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

/// The players with their types, colours, turn order and partners. Queries that find no player return the null entity,
/// -1, Invalid or false, unless said otherwise.
class PlayersSystem : public engine::System {
public:
  /// Creates the players of a new game and their storehouses, and draws the turn order. In team play, the first members
  /// of all teams come first, then their partners in the same order.
  void CreatePlayersEntities(const NewGameData& newGameData);
  /// Sets the partners, the starting coins, the first holder of the title of Praefectus Magnus, and the contents of the
  /// storehouses.
  void SetupPlayers();

  /// Adds coins to a player, or removes them if `change` is negative. Leaves no undo record: the caller has to undo the
  /// change.
  void ChangeCoinsValue(Entity playerEntity, int32_t change);
  void ChangeCoinsValue(int32_t playerId, int32_t change) { ChangeCoinsValue(GetPlayerEntityWithID(playerId), change); }

  int32_t GetPlayersCount() const;
  int32_t GetAIPlayersCount() const;
  std::vector<PlayerData> GetPlayersData() const;

  Entity GetPlayerEntityWithID(int32_t playerId) const;
  PlayerType GetPlayerType(int32_t playerId) const;
  bool IsPlayerAI(int32_t playerId) const;
  PlayerColor GetPlayerColor(int32_t playerId) const;

  // Turn order, from 0. The player after the last one is the first.
  Entity GetPlayerEntityWithOrder(int32_t order) const;
  int32_t GetPlayerOrderWithId(int32_t playerId) const;
  int32_t GetPlayerIdWithOrder(int32_t order) const;
  std::vector<int32_t> GetPlayersIdsInOrder() const;
  Entity GetNextPlayer(int32_t order) const { return neighbour(order, 1); }
  Entity GetPreviousPlayerBasedOnGivenOrder(int32_t order) const { return neighbour(order, -1); }
  int32_t GetNextPlayerId(int32_t playerId) const;
  int32_t GetPreviousPlayerIdBasedOnGivenId(int32_t playerId) const;
  /// The first human player in the turn order, beginning with this player himself.
  int32_t GetFirstHumanPlayerIdInTurnOrder(int32_t playerId) const;
  /// The nearest human player before this player in the turn order; 0 if there is none.
  int32_t GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(int32_t playerId) const;

  // Team play.
  int32_t GetPartnersId(int32_t playerId) const;
  bool IsPlayerWithOrderASecondTeammate(int32_t order) const;
  bool IsPlayerWithIdASecondTeammate(int32_t playerId) const;

  /// The number of steps that an Architect grants: one for each land colonist on the board, one or more for each ship,
  /// depending on the map, and one for the forum tile Appius Arcadius.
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
