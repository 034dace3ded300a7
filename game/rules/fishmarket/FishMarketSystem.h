#pragma once

#include <vector>

#include "engine/world/World.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/rules/model/State.h"

namespace game {

/// The ring of the fish market with its tokens and coins. In a game without a fish market it has no spots.
class FishMarketSystem : public engine::System {
public:
  /// Creates the spots of a new game. Does nothing in a loaded game.
  void SetupFishMarket();
  void InitActionsAtBegginingOfTheGame();

  /// The printed ring of this game's fish market; null if the game has none.
  const game::FishMarketPath* FishMarketPath() const;
  int32_t GetPathLength() const;
  bool IsPathIndexLegal(int32_t targetIndex) const { return targetIndex >= 0 && targetIndex < GetPathLength(); }
  std::vector<FishMarketSpot> GetFishMarketSpots() const;

  // Tokens. Changes leave no undo record: MoveTokenOnFishMarketSystem undoes them itself.
  /// The spot of the player's token, or -1 before its first move.
  int32_t GetIndexOfPlayerToken(int32_t playerId) const;
  bool HasPlayerTokenOnFishMarket(int32_t playerId) const { return GetIndexOfPlayerToken(playerId) >= 0; }
  void PlacePlayerToken(int32_t playerId, int32_t targetIndex) { setToken(playerId, targetIndex, true); }
  void RemovePlayerToken(int32_t playerId, int32_t targetIndex) { setToken(playerId, targetIndex, false); }
  void MovePlayerToken(int32_t playerId, int32_t targetIndex);

  /// The spots that a token passes on its way forwards round the ring. If source and target are equal, that is a full
  /// round.
  std::vector<int32_t> SpotsBetween(int32_t sourceIndex, int32_t targetIndex) const;

  // Coins. A player pays one coin for each spot that he passes, and leaves it there. The next player who stops on the
  // spot gets them.
  int32_t GetCoinsBonusOfTargetIndex(int32_t targetIndex) const;
  int32_t GetCoinsCostOfMoveFromSourceIndexToTarget(int32_t sourceIndex, int32_t targetIndex) const;
  bool CanPlayerPayCoinsCostOfMovingToPath(int32_t playerId, int32_t pathIndex) const;
  void LeaveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex);
  void RemoveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex);
  void AddCoinsToIndex(int32_t targetIndex, int32_t coins);

  // Counters: the actions that players can take on a spot, for a price in fish.
  GoodTypeWithQuantity GetGoodsCostOfAction(int32_t pathIndex, int32_t actionIndex) const;
  bool CanPlayerPayFishCostOfFishMarketAction(int32_t playerId, int32_t pathIndex, int32_t actionIndex) const;
  /// The cities in which the player can place a colonist from the market.
  std::vector<Entity> GetPlacesForRecruits(int32_t playerId) const;
  /// Creates the choice between the actions (counters) of the spot on which the player's token has stopped.
  std::vector<Entity> CreateSelectActionEntities(int32_t playerId);
  /// Creates the expected actions that follow from the choice of a counter.
  std::vector<Entity> CreateActionEntities(int32_t playerId, int32_t pathIndex, int32_t actionIndex);

  // Forum tiles that change the benefit of a counter.
  static std::vector<ForumTileType> GetAllCitizienForumTileTypesThatReactWithFishMarket();  // Misspelt: Citizen.
  static std::vector<ForumTileType> GetPatricianForumTilesThatReactWithFishMarketActionType(FishMarketActionType type);
  static std::vector<ForumTileType> GetCitizenForumTilesThatReactWithFishMarketActionType(FishMarketActionType type);

protected:
  void OnCreate() override;

private:
  engine::Buffer<const FishMarketSpot> spots() const { return GetWorld().GetBuffer<FishMarketSpot>(spotsEntity); }
  engine::Buffer<FishMarketSpot> spots() { return GetWorld().GetBuffer<FishMarketSpot>(spotsEntity); }
  void setToken(int32_t playerId, int32_t index, bool value) { spots()[index].SetPlayerPresent(playerId, value); }
  std::vector<Entity> actionsOfCounter(int32_t playerId, int32_t pathIndex, int32_t actionIndex);

  Entity spotsEntity;
};

}  // namespace game
