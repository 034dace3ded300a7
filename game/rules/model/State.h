#pragma once

#include <cstdint>

#include "engine/world/Text64.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/GameTypes.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/PlayerBits.h"

// The components of players, places, cards, tiles, and of the single entities for the whole game.

namespace game {

enum class CityType : int32_t;
enum class PraefectusPiscatusEnabledToPlay : int32_t;
enum class ScoringType : int32_t;
enum class TradingPostType : int32_t;
enum class MapName : int32_t;
enum class PlayerColor : int32_t;
enum class PlayerType : int32_t;

// Components of a player. PlayerID (Actions.h) holds his id.

/// The place in the turn order, from 0.
struct Order {
  int32_t Value;
};

struct Coins {
  int32_t Value;
};

/// The name of a player or of a place on the board.
struct Name {
  engine::Text64 Value;
};

struct ColorComponent {
  PlayerColor Value;
};

struct PlayerTypeComponent {
  PlayerType Value;
};

struct UnbuiltHouses {
  int32_t Value;
};

/// The id of the partner in team play.
struct TeamPlayerID {
  int32_t PlayerID;
};

/// Marks the player whose turn it is.
struct CurrentPlayerTag {};

/// In team play, marks the player to whom the team's turn belongs.
struct BigTurnOwnerTag {};

struct PraefectusMagnusTag {};

struct LastCopiedCardByDyplomat {
  int32_t TurnNumber;
  Entity CopiedCard;
};

// Components of a storehouse.

/// The goods in a storehouse, as a list with one element for each of the seven goods.
struct StorehouseGood {
  game::GoodTypeWithQuantity GoodTypeWithQuantity;
};

/// The colonists in the storehouse, which aren't on the board.
struct ColonistsCount {
  int32_t LandColonistsCount;
  int32_t SeaColonistsCount;

  int32_t GetTotalCount() const { return LandColonistsCount + SeaColonistsCount; }
};

struct StorageSpace {
  int32_t Value;
};

// The board.

/// An id that is the same in every copy of the game (see CustomIDSystem).
struct CustomID {
  int32_t Value;
};

/// The index of the place in the ConnectionMap.
struct ArrayIndex {
  int32_t Index;
};

struct CityTypeComponent {
  game::CityType CityType;
};

struct ProvinceID {
  Entity Value;
};

/// The houses in a city: bit p is a house of player p.
struct HousesHolder {
  int32_t Houses;

  bool HasPlayerHouse(int32_t playerId) const { return HasPlayer(Houses, playerId); }
  void SetPlayerHouse(int32_t playerId) { Houses = WithPlayer(Houses, playerId, true); }
  void RemovePlayerHouse(int32_t playerId) { Houses = WithPlayer(Houses, playerId, false); }
  std::vector<int32_t> GetPlayersWithHouses() const { return PlayersIn(Houses); }
  int32_t GetTotalHousesBuilt() const { return static_cast<int32_t>(PlayersIn(Houses).size()); }
};

struct ProductionGood {
  GoodTypeWithQuantity Good;
};

struct HarborTag {};

/// A list whose element p is the number of player p's land colonists on the place.
struct LandColonistHolder {
  int32_t ColonistsCount;
};

struct SeaColonistHolder {
  int32_t ColonistsCount;
};

/// The type of colonists that may pass but never stay here.
struct VirtualColonistHolder {
  ColonistType holderType;
};

struct StartingPlace {
  game::ColonistType ColonistType;
};

struct RomanCastleComponent {
  GoodTypeWithQuantity GoodTypeToGet;
};

/// A list with the two places at the ends of a line.
struct LinkedCity {
  Entity Value;
};

struct AllowMultipleColonistsTag {};
struct AllowPassOverIfColonistPresent {};

struct TradingPost {
  game::TradingPostType TradingPostType;
};

struct TradingPostProvinceTag {
  game::TradingPostType TradingPostType;
};

struct ProvinceStatus {
  bool IsActive;
};

struct ProductionCoins {
  int32_t Coins;
};

/// The position of a province in the ring of the bonus food.
struct BonusFoodProvince {
  int32_t Order;
};

/// Marks the province with the bonus food.
struct BonusFoodActiveProvinceTag {};

struct FreeChoiceGoodProvince {};
struct ImmutableProvinceTag {};

// Cards.

struct Personality {
  game::PersonalityType PersonalityType;
};

struct CardScoring {
  game::ScoringType ScoringType;
};

struct AdditionalCardScoring {
  ScoringType CardScoring;
};

struct MinervaCardScoring {
  game::GoodType GoodType;
};

struct Cost {
  game::GoodTypeWithQuantity GoodTypeWithQuantity;
};

struct DeckIndex {
  int32_t Index;
};

/// The index in the row of the card bank: 0 to 6 are open, the others are the pile.
struct CardInBank {
  int32_t Index;
};

struct CardInHandTag {};

/// The index in the player's discard pile; 0 is the newest card.
struct DiscardedCard {
  int32_t Index;
};

struct TolvarineCard {
  EndGameReason Reason;
};

// Forum tiles and the fish market.

struct ForumTile {
  game::ForumTileType ForumTileType;
  game::ForumTilePlayability ForumTilePlayability;
  game::PersonalityType PersonalityType;
};

struct ForumTileInBank {
  int32_t Index;
};

struct ForumTileInHandTag {};
struct PlayForumTileImmediatelyAfterGainTag {};

/// A spot of the fish market. Bit p of Players is the token of player p.
struct FishMarketSpot {
  int32_t Players;
  int32_t Coins;

  bool IsPlayerPresent(int32_t playerId) const { return HasPlayer(Players, playerId); }
  void SetPlayerPresent(int32_t playerId, bool value) { Players = WithPlayer(Players, playerId, value); }
  std::vector<int32_t> GetPlayersList() const { return PlayersIn(Players); }
};

struct EnablePraefectusPiscatusToggle {
  PraefectusPiscatusEnabledToPlay EnabledToPlay;
};

// Components of which a game has only one.

struct GameData {
  bool GameInitialized;
  TurnType CurrentTurnType;
  bool LastTurn;
  bool GameEnded;
  int32_t PlayerIdThatTriggeredEndGame;
  int32_t PlayersThatBoughtStartingGoods;
};

struct RulesData {
  game::RulesDataContainer RulesDataContainer;
  game::MapName MapName;
};

struct RandomizerValues {
  int32_t TimeSeed;
};

struct RoundCounter {
  int32_t CurrentRoundNumber;
};

/// The next free custom id.
struct CustomIDSystemCounter {
  int32_t Value;
};

struct PlayersThatTriggeredShowHint {
  int32_t PlayersThatSeenHint;
};

struct PlayersTurnCountData {
  int32_t TurnsCount;
};

struct PlayedArchitectsTillLastTribuneCounter {
  int32_t Count;
};

/// The number of done actions in the whole game. DoneCount also counts actions of old turns that were deleted (see
/// TimelineTruncateSystem).
struct TimelineTruncateData {
  bool TimelineAlreadyTruncated;
  int32_t DoneCount;
};

}  // namespace game
