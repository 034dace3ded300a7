#pragma once

#include <cstdint>

// The vocabulary of the rules. Saved games, rooms and texts hold the numbers and the names: both stay as they are.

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
enum class ColonistType : int32_t { NoType = 0, LandColonist = 1, SeaColonist = 2, SeaAndLandColonist = 3 };
enum class ColonistLocation : int32_t { InvalidLocation, InStorehouse, InCity, Route };

/// Bits.
enum class TradeActionType : int32_t { NoType = 0, Sell = 1, Buy = 2, All = 3 };

/// Bits: what a bought card costs.
enum class CardCostType : int32_t { NONE = 0, COST_ON_CARD = 1, COST_IN_BANK = 2, FULL_COST = 3 };

/// Whether a set of bits holds all bits of another one.
template <typename Bits>
constexpr bool Includes(Bits set, Bits part) {
  return (static_cast<int32_t>(set) & static_cast<int32_t>(part)) == static_cast<int32_t>(part);
}

enum class PersonalityType : int32_t {
  NoType,
  Tribune,
  Architect,
  Prefect,
  Mercator3,
  Mercator5,
  Diplomat,
  Magister,
  Colonist,
  Mason,
  Farmer,
  Smith,
  Vintner,
  Weaver,
  Senator,
  Praetor,
  Consul,
  Proconsul,
  Zerevod,
};

/// How cards are sorted in a hand. A card of two personalities has a place of its own.
enum class CardSortPersonalityType : int32_t {
  NoType,
  Tribune,
  Architect,
  Architect_Prefect,
  Architect_Mercator5,
  Prefect,
  Mercator3,
  Mercator5,
  Mercator5_Prefect,
  Diplomat,
  Magister,
  Colonist,
  Mason,
  Farmer,
  Smith,
  Vintner,
  Weaver,
  Senator,
  Praetor,
  Consul,
  Proconsul,
  Zerevod,
};

/// The gods that cards are dedicated to, and what else scores.
enum class ScoringType : int32_t {
  NoType,
  Vesta,
  Jupiter,
  Saturnus,
  Mercurius,
  Mars,
  Minerva,
  Venus,
  Summary,
  Tolvarine,
  ForumTiles,
  TradingPost,
};

enum class ForumTileType : int32_t {
  NoType,
  ClaudiaAgrippina,
  AnnaeusArcadius,
  AppiusArcadius,
  AulusArcadius,
  LuciusFlavius,
  FaustusMarcellus,
  GaiusMarcellus,
  ServiusMarcellus,
  ClaudiusPompeius,
  DonatusPompeius,
  SextusPompeius,
  CorneliusScipio,
  TitusValerius,
  Augustus,
  Commodus,
  Julius,
  Laurentius,
  Mamercus,
  Mamilius,
  Marcus,
  Novius,
  Numerius,
  Publius,
  Quintus,
  Spurius,
  Tiberius,
  Victoria,
  AdventusArcadius,
  CursusArcadius,
  MinusDenarius,
  VitusMarcellus,
  LinusPompeius,
  EmeritusScipio,
  Returnus,
  Sextus,
};
enum class ForumTilePlayability : int32_t { NoType, Citizen, Patrician };

enum class CityType : int32_t { NoType, A, B, C, D, Capital };
enum class TradingPostType : int32_t { NoType, Francincense, Gold };

enum class FishMarketActionType : int32_t {
  Invalid,
  Senator,
  TakeGood,
  Mercator,
  SelectGood,
  Recruit,
  TakeCoins,
  Architect,
};
enum class PraefectusPiscatusEnabledToPlay : int32_t { Invalid, Enabled, Disabled };

enum class SellOrKeepGoodActionType : int32_t { NONE, SELL, KEEP };
enum class ExchangedGoodDestiny : int32_t { NoType, ReceiveFromExchange, HandedOverInExchange };

/// The optional rules, as players choose them.
enum class Modules : int32_t {
  NoType,
  ShowOpponentsCards,
  AlternativeStart,
  LiveVictoryPoints,
  ForumTabelum,
  ExtraForumTiles,
  SaltGood,
  TeamPlay,
  VenusDeck,
  AlternativeBankCosts,
  FishMarket,
  FishMarketCaostal,
  FishMarketMountainside,
};
enum class CardsGroup : int32_t { Invalid, OnHand, Played };

enum class GameModeType : int32_t { Invalid, Campaign, SingleGame, Tutorial, SinglePostCampaign };
enum class TurnType : int32_t { NoType, Parallel, Series };
enum class ActionSkippability : int32_t { NoType, CanBeSkipped, CantBeSkipped };
enum class EndGameReason : int32_t { Invalid, Houses, Cards };

enum class TimelineListType : int32_t { NoType, Expected, Done };
enum class ComponentModificationType : int32_t { NoType, Added, Removed };

enum class GroupColor : int32_t { Invalid, Red, Green, Blue };
enum class StandardColor : int32_t { Invalid, White, Black, Beige, Brown, RedWarning, Green };

}  // namespace game
