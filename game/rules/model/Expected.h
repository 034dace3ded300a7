#pragma once

#include "game/rules/model/Actions.h"
#include "game/rules/model/GameTypes.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

// The expected components: each kind of action has one, which holds what the player may choose. BuyE, for example, is
// answered by BuyA (see Answers.h).

namespace game {

enum class PraefectusPiscatusEnabledToPlay : int32_t;

// Kinds with a single record.

struct BuyCardsFromBankE {
  int32_t CardsCount;
  CardCostType CardCost;
};

struct BuyE {
  game::GoodType GoodType;
  int32_t MaxGoodsToBuy;
};

struct BuyGoodFromForumTileE {
  game::GoodType GoodType;
  int32_t MaxQuantity;
  int32_t CustomCostPerGood;
};

struct ChangeBuyCardFromBankE {
  GoodTypeWithQuantity AdditionalCost;
  CardCostType PrevCostType;
  CardCostType NewCostType;
  Entity EnitityToChange;  // Misspelt: EntityToChange.
};

struct ChangeStorehouseSpaceE {
  int32_t Difference;
};

struct ConvertAllGoodsToCoinsE {
  int32_t PlayerID;
};

struct EnableOrDisablePlayPraefectusPiscatusE {
  PraefectusPiscatusEnabledToPlay EnabledToPlay;
};

struct ExchangeGoodsE {
  GoodType ExchangeType;
  GoodType ExchangableType;  // Misspelt: ExchangeableType.
  int32_t MaxGoodCount;
};

struct GainAdditionalFishFromPraefectusPiscatusE {
  int32_t FishCount;
};

struct GainCoinsE {
  int32_t CoinsQuantity;
};

struct PayCoinsE {
  int32_t CoinsQuantity;
};

struct ProduceGoodInAllCitiesE {
  GoodType Value;
};

struct SelectForumTileFromBankE {
  int32_t MaxPermittedIndex;
};

struct SellE {
  game::GoodType GoodType;
  int32_t MaxGoodsToSell;
};

struct SellOrKeepGoodE {
  Entity ReferedGainGoodE;  // Misspelt: ReferredGainGoodE.
  game::GoodTypeWithQuantity GoodTypeWithQuantity;
};

struct StartTurnAsAPartnerE {
  PersonalityType PersonalityTypeToPlay;
};

struct SwitchParallelTurnsE {
  TurnType TurnTypeToSwitchTo;
};

struct TradeE {
  TradeActionType AvailableAction;
  int32_t MaxGoodsCount;
};

struct TriggerGainCoinsPerHousesInProvincesE {
  int32_t Coins;
  int32_t PerNProvincesWithHouse;
};

struct TriggerGainGoodsPerHousesInProvincesE {
  GoodTypeWithQuantity Good;
  int32_t PerNProvincesWithHouse;
};

struct TriggerMoveColonistsE {
  int32_t PossibleMovesCount;
};

// Kinds with a list of what is offered. Each record is one element.

struct BuildHousesE {
  Entity LegalPlace;
};

struct BuyColonistE {
  Entity LegalPlace;
};

struct GainGoodE {
  GoodTypeWithQuantity Good;
};

struct MoveColonistsToTradingPostsE {
  Entity AvailableLines;
};

struct PayGoodsE {
  GoodTypeWithQuantity Good;
};

struct SelectActionE {
  Entity Expected;
};

struct SelectCardFromListE {
  Entity Card;
};

struct SelectCardToReturnE {
  Entity CardEntity;
};

struct SelectFishMarketActionE {
  int32_t PossibleActionIndex;
};

struct SelectForumTileFromListE {
  Entity ForumTileEntity;
};

struct SelectForumTileTypeFromListE {
  game::ForumTileType ForumTileType;
};

struct SelectGoodFromListToGainE {
  game::GoodType GoodType;
  Entity ReferedGainGoodE;
};

struct SelectGoodFromListToPayE {
  game::GoodType GoodType;
};

struct SelectPersonalityE {
  game::PersonalityType PersonalityType;
};

struct SelectRomanCastleToGetGoodFromE {
  Entity RomanCastle;
};

struct SelectStartingPlaceForColonistsE {
  Entity LegalPlace;
};

// Kinds without further data.
struct BuyStartingGoodsE {};
struct ChangePlayerTypeE {};
struct ChangePraefectusMagnusOwnerE {};
struct ConfirmBuyColonistE {};
struct ConfirmColonistsMovementE {};
struct ConfirmEndTurnE {};

/// The last expected action of a finished game, which is never answered.
struct EndGameFlagE {};

struct MoveBonusFoodToNextProvinceE {};
struct MoveColonistToHarborCityE {};
struct MoveColonistsE {};
struct MoveTokenOnFishMarketE {};
struct PlayForumTileE {};
struct PlayOtherPlayerDiscardedCardE {};
struct PlayOwnLastPlayedCardE {};
struct ReturnCardsToHandE {};
struct SelectCardFromHandE {};
struct SelectProvinceToGainGoodE {};
struct ShowHintRuleE {};
struct SuggestCardToPlayE {};
struct TestE {};
struct TriggerEndGameE {};
struct TriggerForumTileSetupE {};
struct TriggerGainCoinsForColonistsOnBoardE {};
struct TriggerGainCoinsFromProvincesE {};
struct TriggerProductionInAProvinceE {};
struct TriggerSetupColonistInTeamPlayE {};
struct TriggerSetupSelectForumTilesE {};

}  // namespace game
