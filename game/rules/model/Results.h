#pragma once

#include <cstdint>

#include "game/rules/model/Actions.h"
#include "game/rules/model/State.h"

// Undo records. Each record is on an entity of its own, and the action that caused the change has a list of these
// entities. Unless said otherwise, records hold the old values.

namespace game {

enum class PlayerType : int32_t;

/// A component was added or removed. ComponentTypeId is the id that GetComponentId returns for its type.
struct ComponentModificationWithCustomIdResult {
  int32_t ComponentTypeId;
  game::Entity Entity;
  ComponentModificationType ModificationType;
};

// The timeline and the game.

struct ActionInsertedResult {
  Entity ActionEntityInserted;
};

struct ActionRemovedResult {
  int32_t ActionId;
  Entity ActionEntity;
};

struct ActionArchivedResult {
  int32_t ActionId;
};

struct SelectActionAddedResult {
  Entity AddedExpected;
};

struct CurrentRoundChangedResult {
  int32_t PrevoiusRoundNumber;  // Misspelt: PreviousRoundNumber.
};

struct GameDataChangedResult {
  GameData PrevGameData;
};

struct PlayerTypeChangedResult {
  int32_t PlayerID;
  PlayerType PreviousType;
};

struct ArchitectsPlayerdTillTribuneResetResult {  // Misspelt: ArchitectsPlayedTillTribuneResetResult.
  int32_t PlayerID;
  int32_t PrevValue;
};

struct StartingGoodsBoughtResult {
  int32_t PlayerId;
};

// Colonists, provinces and goods.

/// The colonists in a storehouse.
struct ColonistCountChangedResult {
  int32_t OwnerId;
  game::ColonistType ColonistType;
  int32_t PreviousCount;
};

/// The colonists on a place of the board. The count is the difference, not the old value.
struct ColonistsCountChangedResult {
  int32_t ColonistsCount;
  Entity Place;
  game::ColonistType ColonistType;
  int32_t PlayerID;
};

struct ProvinceStatusChangedEffect {
  bool PreviousStatus;
  Entity Province;
};

struct ProvinceProductionGoodChangedResult {
  Entity ProvinceEntity;
  GoodTypeWithQuantity PrevoiusGood;
};

struct ProvinceProductionCoinChangedResult {
  Entity ProvinceEntity;
  int32_t PrevoiusCoins;  // Misspelt: PreviousCoins.
};

struct ConvertAllGoodsToCoinsResult {
  GoodTypeWithQuantity ConvertedGood;
  int32_t PlayerID;
};

struct GainGoodsModifiedEntityResult {
  Entity ModifiedEntity;
};

struct GainGoodsModifiedGoodsResult {
  GoodTypeWithQuantity PreviousGood;
};

/// The coins on a spot of the fish market. CoinsChange is the difference, not the old value.
struct CoinsOnFishMarketSpotChangedResult {
  int32_t CoinsChange;
  int32_t TargetIndex;
};

// Cards and forum tiles.

struct CardInBankIndexChangedResult {
  Entity CardEntity;
  int32_t PreviousIndex;
};

struct DiscardedCardIndexChangedResult {
  Entity CardEntity;
  int32_t PrevIndex;
};

struct ForumTileIndexChangedResult {
  Entity ForumTileEntity;
  int32_t PreviousIndex;
};

/// The card that a player had copied last with a Diplomat. RemoveComponent is true if he had copied none before.
struct LastCopiedCardByDyplomatChanged {
  int32_t PlayerId;
  int32_t TurnNumber;
  Entity SelectedCard;
  bool RemoveComponent;
};

/// The number of cards that a player has taken back to his hand. This record is on the action itself, not on an entity
/// of its own.
struct CardsReturnedToHandResult {
  int32_t CardsCount;
};

// What forum tiles changed.

struct ChangeTradeActionToTheSameTypeResult {
  Entity ModifiedEntity;
  TradeActionType PrevTradeActionType;
};

struct LuciusFlaviusModificationResult {
  int32_t InsertedCount;
  Entity ModifiedExpected;
};

struct SextusPompeiusModificationResult {
  Entity ModifiedExpected;
};

struct EmeriusScipioModificationResult {  // Misspelt: EmeritusScipioModificationResult.
  Entity ModifiedExpected;
};

struct AppiusArcadiusModificationResult {
  Entity ModifiedExpected;
};

}  // namespace game
