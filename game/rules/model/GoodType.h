#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

/// Bits, so that several goods may be named at once. ANY is every good but fish.
enum class GoodType : int32_t {
  NONE = 0,
  BRICK = 1,
  FOOD = 2,
  TOOL = 4,
  WINE = 8,
  CLOTH = 16,
  SALT = 32,
  FISH = 64,
  ANY = 63,
};

/// Bits.
enum class TradeActionType : int32_t { NoType = 0, Sell = 1, Buy = 2, All = 3 };

enum class SellOrKeepGoodActionType : int32_t { NONE, SELL, KEEP };

enum class ExchangedGoodDestiny : int32_t { NoType, ReceiveFromExchange, HandedOverInExchange };

}  // namespace game
