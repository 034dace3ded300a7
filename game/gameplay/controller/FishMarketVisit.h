#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IFishMarketWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class FishMarketPath;
class FishMarketSystem;
class ReadableGame;

/// Finds out what a player can do at the fish market now. The market is a path of spots, and each spot has counters
/// where he can act.
class FishMarketVisit {
public:
  FishMarketVisit(const ReadableGame& model, int32_t playerId);

  const FishMarketSystem& Market() const { return market; }
  /// The path with its spots. Null in a game without a fish market.
  const FishMarketPath* Path() const;

  /// Whether the rules expect the player to move his token or to skip the market.
  bool MayMove() const;
  /// Whether the player's token has moved and he must choose a counter of its spot.
  bool MustChooseCounter() const;
  bool HasMovedThisTurn() const;
  /// Whether the player has fish or salt to pay with, or a forum tile that can bring him some.
  bool HasMeans() const;
  /// Returns CounterChoosen if the player can use the counter, otherwise the reason why he can't.
  FishMarketMessageType Judge(int32_t spot, int32_t counter) const;
  /// The coins that the player pays to move his token to a spot: one for each spot that the token passes.
  int32_t CoinsForWayTo(int32_t spot) const;
  /// The spot where the player's token stood first in this turn; -1 if it isn't on the market yet.
  int32_t FirstSpotOfTurn() const;

private:
  FishMarketMessageType judgeMove(int32_t spot) const;
  FishMarketMessageType judgeChoice(int32_t spot, int32_t counter) const;
  bool canAfford(int32_t spot, int32_t counter) const;
  bool canPlaceRecruit() const;
  bool canPay(const std::vector<GoodTypeWithQuantity>& price) const;
  bool canPayForAnyCard(int32_t fishForCounter) const;

  const ReadableGame& model;
  const int32_t player;
  const FishMarketSystem& market;
};

}  // namespace game
