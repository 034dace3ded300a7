#pragma once

#include <cstdint>

namespace game {

/// The result of an operation of the rules. Every value except OK says why it was refused.
enum class ActionStatus : int32_t {
  // General results, and errors in the steps of a move.
  UnkownError,
  OK,
  ThisActionCantBeSkipped,
  ThisPlayerCantDoMoveNow,
  ActionNotExpected,
  NullParam,
  GetCopyCalledFromBaseClass,
  ThereIsNoCurrentDoneAction,
  ExpectedListIsEmpty,
  ThereIsNoLastAction,
  NoMoreMovesLeft,
  EmptyMovesList,
  // Rule validation.
  InvalidColonistType,
  EntityLacksComponent,
  EntityDoesNotExist,
  InvalidPlayerID,
  ColonistsCountCannotBeNegative,
  NoClonistsOnPlace,  // Misspelt: NoColonistsOnPlace.
  FinishLineOfMoveMustBeEmpty,
  LinesAreNotLinked,
  ProvinceIsNotActive,
  GoodTypeDoesNotMatch,
  CannotGetThisMuchGood,
  ThereAreNoProvincesToGetCoinsFrom,
  GoodsCountDoesNotMatch,
  NoSpaceLeftInStorehouse,
  InvalidCard,
  InvalidPersonalityType,
  ActionDoesNotExist,
  PlayerHasNotEnoughCoins,
  PlayerDoesNotHaveEnoughSpecifiedGood,
  TooMuchGoodsToPay,
  InvalidForumTileIndex,
  NotEnoughGoods,
  PlayerHasNoColonists,
  IllegalPlaceForAColonist,
  CityNotInRange,
  NotEnoughHousesToBuild,
  NoCardsToChooseFrom,
  NotEnoughGoodsChoosen,
  NotEnoughStartingCity,
  PlayerChoseTooManyCards,
  CardDoesNotExistInBank,
  IActionDataNotImplemented,
  IBufferElementDataNotImplemented,
  ThereIsNoLastPlayedCard,
  MagisterCantUseSenator,
  CantDoActionInsteadOfAI,
  PlayerHasNoSuchATile,
  ThisForumTileCannotBePlayedNow,
  TradeActionsDoesNotMatch,
  InvalidActionType,
  TradeActionForThisTypeOfGoodAlreadyMade,
  CantHaveStorageSpaceLessThanZero,
  CannotBuyThisMuchGood,
  CannotSellThisMuchGood,
  IllegalGoodTypeToExchange,
  CannotExchangeThisMuchGood,
  GoodQuantityToReceiveAndHandOverAreNotEqual,
  InvalidGoodMaxCount,
  FishMarketSpotIndexNotValid,
  InvalidIndex,
  CantDoAnyMoreMovesOnFishMarket,
  CardCantBuyItself,
  PlayerAlreadyIsGivenType,
  LineIsntConnectedToTradingPost,
  TooManyColonistsInTradingPost,
  EntitiesDoesNotMatch,
  SelectedSkippedSpotOnFishMarket,
  FishMarketSpotAlreadyUsed,
  CantBuyCardFromSameIndexAsTeamMateByPraetor,
  ProconsulCantBuyProconsul,
  CantUseThisGoodAsAnyGood,
  InvalidSelectedForumTile,
  // Online play.
  NotInRoom,
  ControllerActionExpected,
  LocalPlayerIsNotMasterClient,
  NotInitialized,
  // AI.
  AIUnknowMove,             // Misspelt: AIUnknownMove.
  AIAlgorythmerHasNoMoves,  // Misspelt: AIAlgorithmHasNoMoves.
  AIHelperCatchException,
  AINoLegalMoveFound,
  AINoLegalTurnInfoFound,
  AIMercantorError,  // Misspelt: AIMercatorError.
  AICantChooseCard,
  AIParrarelTurns,  // Misspelt: AIParallelTurns.
};

}  // namespace game
