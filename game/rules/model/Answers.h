#pragma once

#include <cstdint>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

// The answers of players: one type for each kind of action. Its name tells what it answers: BuyA is the answer to the
// expected component BuyE (see Expected.h).

namespace game {

enum class PlayerType : int32_t;

// Answers that are a single record.

struct BuyA {
  int32_t Quantity;
};

struct BuyColonistA {
  Entity ChosenPlace;
  game::ColonistType ColonistType;
};

struct BuyGoodFromForumTileA {
  GoodType SelectedGoodType;
  int32_t SelectedQuantity;
};

struct ChangePlayerTypeA {
  int32_t PlayerIdToChange;
  PlayerType TargetType;
};

struct MoveColonistToHarborCityA {
  game::ColonistType ColonistType;
  Entity CityEntity;
};

struct MoveColonistsA {
  game::ColonistType ColonistType;
};

struct MoveTokenOnFishMarketA {
  int32_t TargetIndex;
  int32_t SourceIndex;
};

struct PlayForumTileA {
  Entity ChoosenTile;
};

struct SelectActionA {
  int32_t SelectedActionID;
};

struct SelectCardFromListA {
  Entity SelectedCard;
};

struct SelectCardToReturnA {
  Entity SelectedCard;
};

struct SelectFishMarketActionA {
  int32_t SelectedActionIndex;
};

struct SelectForumTileFromBankA {
  Entity SelectedTile;
};

struct SelectForumTileFromListA {
  Entity SelectedTile;
};

struct SelectForumTileTypeFromListA {
  ForumTileType SelectedForumTile;
};

struct SelectGoodFromListToGainA {
  GoodType SelectedGoodType;
};

struct SelectGoodFromListToPayA {
  GoodType SelectedGood;
};

struct SelectPersonalityA {
  PersonalityType SelectedPersonality;
};

struct SelectProvinceToGainGoodA {
  Entity SelectedProvince;
};

struct SelectRomanCastleToGetGoodFromA {
  Entity SelectedRomanCastle;
};

struct SelectStartingPlaceForColonistsA {
  Entity SelectedPlace;
};

struct SellA {
  int32_t GoodQuantity;
};

struct SellOrKeepGoodA {
  SellOrKeepGoodActionType ActionType;
};

struct SuggestCardToPlayA {
  Entity SuggestedCard;
};

struct TestA {
  int32_t Value;
  Entity ReferedEntity;  // Misspelt: ReferredEntity.
};

struct TradeA {
  game::TradeActionType TradeActionType;
  game::GoodType GoodType;
};

struct TriggerProductionInAProvinceA {
  Entity SelectedProvince;
};

// Answers that are a list. Each record is one element.

struct BuildHousesA {
  Entity ChosenPlace;
};

struct BuyCardsFromBankA {
  int32_t CardIndex;
};

struct BuyStartingGoodsA {
  GoodTypeWithQuantity Good;
};

struct ExchangeGoodsA {
  GoodTypeWithQuantity ExchangedGood;
  game::ExchangedGoodDestiny ExchangedGoodDestiny;
};

struct GainGoodA {
  GoodTypeWithQuantity Good;
};

struct MoveColonistsToTradingPostsA {
  Entity SelectedLine;
};

/// A place on the route of a MoveColonistsA. The list begins with the place where the colonist starts.
struct MoveData {
  Entity Place;
};

struct PayGoodsA {
  GoodTypeWithQuantity Good;
};

struct TestB {
  int32_t Value;
};

// Answers without contents.
struct ChangeBuyCardFromBankA {};
struct ChangePraefectusMagnusOwnerA {};
struct ChangeStorehouseSpaceA {};
struct ConfirmBuyColonistA {};
struct ConfirmColonistsMovementA {};
struct ConfirmEndTurnA {};
struct ConvertAllGoodsToCoinsA {};
struct EnableOrDisablePlayPraefectusPiscatusA {};
struct GainAdditionalFishFromPraefectusPiscatusA {};
struct GainCoinsA {};
struct MoveBonusFoodToNextProvinceA {};
struct PayCoinsA {};
struct PlayOtherPlayerDiscardedCardA {};
struct PlayOwnLastPlayedCardA {};
struct ProduceGoodInAllCitiesA {};
struct ReturnCardsToHandA {};
struct SelectCardFromHandA {};
struct ShowHintRuleA {};
struct StartTurnAsAPartnerA {};
struct SwitchParallelTurnsA {};
struct TriggerEndGameA {};
struct TriggerForumTileSetupA {};
struct TriggerGainCoinsForColonistsOnBoardA {};
struct TriggerGainCoinsFromProvincesA {};
struct TriggerGainCoinsPerHousesInProvincesA {};
struct TriggerGainGoodsPerHousesInProvincesA {};
struct TriggerMoveColonistsA {};
struct TriggerSetupColonistInTeamPlayA {};
struct TriggerSetupSelectForumTilesA {};

// Unused types. They only keep their positions in the table of component types, on which saved games rely.
struct EmptyComponentData {};

struct EmptyBufferType {
  uint8_t Placeholder;
};

}  // namespace game
