#pragma once

#include <cstdint>
#include <string_view>

namespace game {

/// The short sounds of the game.
enum class SoundType : int32_t {
  Click,
  InactiveClick,
  PopupHide,
  PopupClose,
  PopupShow,
  WindowShow,
  WindowHide,
  WindowReplace,
  SoundOnEnterInGamepad,
  LandColonistMoveStart,
  LandColonistMoveEnd,
  SeaColonistMoveStart,
  SeaColonistMoveEnd,
  BuildHouse,
  PlayCard,
  PlayCardOpponent,
  YourTurn,
  Coins,
  GainGoods,
  BuyColonist,
  Push,
  FinalScreen,
  FinalScreenIfYouWin,
  TrybunDiscardedCardsToHand,
  TrybunCardsToCenter,
  TrybunReturnToHand,
  BuyAICard,
  ConfirmTurn,
  Production,
  ScoreCounter,
};

/// The name of the sound's file; empty for an invalid value.
std::string_view AudioClipName(SoundType sound);

}  // namespace game
