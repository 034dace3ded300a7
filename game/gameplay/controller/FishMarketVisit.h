#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IFishMarketWindow.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class FishMarketPath;
class FishMarketSystem;
class ReadableGame;

/// What a player can do at the fish market now, for all who offer it or show it.
class FishMarketVisit {
public:
  FishMarketVisit(const ReadableGame& model, int32_t playerId);

  const FishMarketSystem& Market() const { return market; }
  /// None in a game without a market.
  const FishMarketPath* Path() const;

  /// The rules wait for his token, or for an end of the visit.
  bool MayMove() const;
  /// His token has moved, and he chooses one of the counters there.
  bool MustChooseCounter() const;
  bool HasMovedThisTurn() const;
  /// Whether there is a counter that he may use.
  bool IsAnythingLeft() const;
  /// CounterChoosen where he may use that counter. Otherwise it says why not.
  FishMarketMessageType Judge(int32_t spot, int32_t counter) const;
  /// Whether his storehouse takes the good of that counter, once the fish are paid.
  bool HasRoomForGoodOf(int32_t spot, int32_t counter) const;
  /// Whether the rules let his token go there, whatever he can pay.
  bool IsWithinReach(int32_t spot) const;
  /// He pays one for each spot that he passes.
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
