#pragma once

#include <vector>

#include "engine/motion/Ticket.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// A small window that tells what an opponent did where the board alone cannot. The tickets end when it was read. It
/// goes by itself soon afterwards, if there is nothing more to tell.
class IAIMoveWindow {
public:
  struct StandIn;
  virtual ~IAIMoveWindow() = default;

  /// The played cards of that player come back.
  virtual engine::Ticket SetupAsTribune(int32_t playerId) = 0;
  /// The count is that of the forum tiles that changed the price; the source is the tile that allowed the trade.
  virtual engine::Ticket SetupAsMercator(int32_t playerId, TradeActionType trade, const GoodTypeWithQuantity& goods,
                                         int32_t coins, int32_t forumTilesCount, ForumTileType source) = 0;
  virtual engine::Ticket SetupAsExchange(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goodsLost,
                                         const std::vector<GoodTypeWithQuantity>& goodsGained,
                                         ForumTileType source) = 0;
  virtual engine::Ticket SetupAsGain(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goodsGained,
                                     int32_t coinsGained, ForumTileType source) = 0;
  /// He does what another card does; without an owner it is one of the bank.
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
