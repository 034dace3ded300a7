#pragma once

#include <vector>

#include "engine/world/World.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/rules/model/State.h"

namespace game {

/// The ring of the fish market, its tokens and coins. In a game without a market it has no spots, and nothing works.
class FishMarketSystem : public engine::System {
public:
  /// Lays out the spots of a new game; those of a loaded one stay as they are.
  void SetupFishMarket();
  void InitActionsAtBegginingOfTheGame();

  /// Null without a market.
  const game::FishMarketPath* FishMarketPath() const;
  int32_t GetPathLength() const;
  bool IsPathIndexLegal(int32_t targetIndex) const { return targetIndex >= 0 && targetIndex < GetPathLength(); }
  std::vector<FishMarketSpot> GetFishMarketSpots() const;

  // Tokens. Changes leave no record: the rule of the move takes them back itself.
  /// -1 before the player's first move.
  int32_t GetIndexOfPlayerToken(int32_t playerId) const;
  bool HasPlayerTokenOnFishMarket(int32_t playerId) const { return GetIndexOfPlayerToken(playerId) >= 0; }
  void PlacePlayerToken(int32_t playerId, int32_t targetIndex) { setToken(playerId, targetIndex, true); }
  void RemovePlayerToken(int32_t playerId, int32_t targetIndex) { setToken(playerId, targetIndex, false); }
  void MovePlayerToken(int32_t playerId, int32_t targetIndex);

  /// Those that a token passes on its way forwards round the ring: all but its own for a full round.
  std::vector<int32_t> SpotsBetween(int32_t sourceIndex, int32_t targetIndex) const;

  // Coins. Whoever passes a spot pays one and leaves it there; they belong to the next who stops.
  int32_t GetCoinsBonusOfTargetIndex(int32_t targetIndex) const;
  int32_t GetCoinsCostOfMoveFromSourceIndexToTarget(int32_t sourceIndex, int32_t targetIndex) const;
  bool CanPlayerPayCoinsCostOfMovingToPath(int32_t playerId, int32_t pathIndex) const;
  void LeaveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex);
  void RemoveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex);
  void AddCoinsToIndex(int32_t targetIndex, int32_t coins);

  // Counters.
  GoodTypeWithQuantity GetGoodsCostOfAction(int32_t pathIndex, int32_t actionIndex) const;
  bool CanPlayerPayFishCostOfFishMarketAction(int32_t playerId, int32_t pathIndex, int32_t actionIndex) const;
  /// Where a colonist from the market could begin.
  std::vector<Entity> GetPlacesForRecruits(int32_t playerId) const;
  /// The choices that a player gets where his token stops.
  std::vector<Entity> CreateSelectActionEntities(int32_t playerId);
  /// What a counter gives for its fish.
  std::vector<Entity> CreateActionEntities(int32_t playerId, int32_t pathIndex, int32_t actionIndex);

  // The forum tiles that change what a counter gives.
  static std::vector<ForumTileType> GetAllCitizienForumTileTypesThatReactWithFishMarket();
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
