#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

/// Bit flags, so that a value can stand for several goods. ANY is all goods except fish.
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

/// The directions of a trade, as bit flags, so that a value can allow both directions.
enum class TradeActionType : int32_t { NoType = 0, Sell = 1, Buy = 2, All = 3 };

enum class SellOrKeepGoodActionType : int32_t { NONE, SELL, KEEP };

enum class ExchangedGoodDestiny : int32_t { NoType, ReceiveFromExchange, HandedOverInExchange };

}  // namespace game
