#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IFishMarketWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class FishMarketPath;
class FishMarketSystem;
class ReadableGame;

/// What a player can do at the fish market now. Used by everything that offers or shows it.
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
  /// Whether the player can end the visit by playing a card. In a partner's turn he can't: it goes on with the card of
  /// the other player.
  bool CanBeLeftForCard() const;
  /// Whether there is a counter that the player can use.
  bool IsAnythingLeft() const;
  /// CounterChoosen if the player can use the counter, otherwise the reason why not.
  FishMarketMessageType Judge(int32_t spot, int32_t counter) const;
  /// Whether the player's storehouse has room for the good of a counter, once the fish are paid.
  bool HasRoomForGoodOf(int32_t spot, int32_t counter) const;
  /// Whether the rules allow the player's token to go to the spot, regardless of the price.
  bool IsWithinReach(int32_t spot) const;
  /// The price of the way to a spot: a coin for each spot that the token passes.
  int32_t CoinsForWayTo(int32_t spot) const;

private:
  FishMarketMessageType judgeMove(int32_t spot) const;
  FishMarketMessageType judgeChoice(int32_t spot, int32_t counter) const;
  FishMarketMessageType judgePrice(int32_t spot, int32_t counter) const;
  FishMarketMessageType judgeRecruit() const;
  bool canPay(const std::vector<GoodTypeWithQuantity>& price) const;
  bool canPayForAnyCard(int32_t fishForCounter) const;

  const ReadableGame& model;
  const int32_t player;
  const FishMarketSystem& market;
};

}  // namespace game
