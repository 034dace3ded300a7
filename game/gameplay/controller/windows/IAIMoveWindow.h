#pragma once

#include <vector>

#include "engine/motion/Ticket.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// A small window for moves of opponents that aren't visible on the board. Each SetupAs function shows it with one such
/// move, and returns a ticket that ends when the player had time to read it. The window then closes, unless another
/// move follows.
class IAIMoveWindow {
public:
  struct StandIn;
  virtual ~IAIMoveWindow() = default;

  /// Shows that the player returns his played cards to his hand.
  virtual engine::Ticket SetupAsTribune(int32_t playerId) = 0;
  /// Shows a trade. `forumTilesCount` is the number of forum tiles that have changed the price; `source` is the tile
  /// that has allowed the trade.
  virtual engine::Ticket SetupAsMercator(int32_t playerId, TradeActionType trade, const GoodTypeWithQuantity& goods,
                                         int32_t coins, int32_t forumTilesCount, ForumTileType source) = 0;
  virtual engine::Ticket SetupAsExchange(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goodsLost,
                                         const std::vector<GoodTypeWithQuantity>& goodsGained,
                                         ForumTileType source) = 0;
  virtual engine::Ticket SetupAsGain(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goodsGained,
                                     int32_t coinsGained, ForumTileType source) = 0;
  /// Shows that the player copies a card. `cardOwnerId` is the id of the player whose card it is, or -1 for a card of
  /// the bank.
  virtual engine::Ticket SetupAsDiplomat(int32_t playerId, int32_t cardOwnerId, PersonalityType personality,
                                         bool isSextusPompeius) = 0;
  virtual engine::Ticket SetupAsFishMarketAction(int32_t pathIndex, int32_t actionIndex, int32_t playerId,
                                                 int32_t coins) = 0;
  virtual void Hide() = 0;
};

struct IAIMoveWindow::StandIn : IAIMoveWindow {
  engine::Ticket SetupAsTribune(int32_t) override { return {}; }
  engine::Ticket SetupAsMercator(int32_t, TradeActionType, const GoodTypeWithQuantity&, int32_t, int32_t,
                                 ForumTileType) override {
    return {};
  }
  engine::Ticket SetupAsExchange(int32_t, const std::vector<GoodTypeWithQuantity>&,
                                 const std::vector<GoodTypeWithQuantity>&, ForumTileType) override {
    return {};
  }
  engine::Ticket SetupAsGain(int32_t, const std::vector<GoodTypeWithQuantity>&, int32_t, ForumTileType) override {
    return {};
  }
  engine::Ticket SetupAsDiplomat(int32_t, int32_t, PersonalityType, bool) override { return {}; }
  engine::Ticket SetupAsFishMarketAction(int32_t, int32_t, int32_t, int32_t) override { return {}; }
  void Hide() override {}
};

}  // namespace game
