#pragma once

#include <cstdint>

namespace game {

/// What the Confirm button will do, which decides its icon and tooltip.
enum class ConfirmButtonType : int32_t {
  NoType,
  Confirm,
  EndTurn,
  StartBuild,
  Build,
  StartMovement,
  Move,
  SelectProvince,
  GainGoods,
  SellGoods,
  GainCoins,
  PlayCard,
  BuyCard,
  SelectCard,
  SelectGood,
  PlayCardHint,
  ChooseAction,
  WaitWithAnimation,
  PlayForum,
  SelectForum,
  TakeForum,
  StartRecruiting,
  Recruiting,
  Card,
  Maximize,
  Scoring_Maximize,
  Scoring,
  ExchangeForSalt,
  Skip,
  WaitWithNoAnimation,
  MoveSeaColonistToCity,
  ConfirmMoveSeaColonistToCity,
  RecruitOrChooseCastle,
  ConfirmCastle,
  FishMarketChooseAction,
  FishMarketConfirmAction,
  FishMarketEndAction,
  SuggestCard,
  SuggestCardHint,
  SelectStartingCity,
  ConfirmStartingCity,
};

}  // namespace game
