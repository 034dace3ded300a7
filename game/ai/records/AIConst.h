#pragma once

#include <cstdint>

#include "game/rules/forum/ClaudiaAgrippinaSystem.h"
#include "game/rules/forum/VitusMarcellusSystem.h"
#include "game/rules/model/LogicConsts.h"

namespace game::ai::AIConst {

// Places. A line has its position on the board, a city its position plus the shift; the others are not on the board.
inline constexpr int32_t CityIndexShift = 300;
/// A new colonist who may turn up in any city that takes one.
inline constexpr int32_t VirtualCityIndex = 2000;
/// A colonist whose city is only partly decided.
inline constexpr int32_t SemiVirtualCityIndex = 2001;
constexpr bool IsCity(int32_t place) {
  return place >= CityIndexShift && place < VirtualCityIndex;
}
constexpr bool IsLine(int32_t place) {
  return place >= 0 && place < CityIndexShift;
}

// Decisions of the store that stand for none.
inline constexpr int32_t PrefectPlayedForCoinsIndex = 1234;
inline constexpr int32_t NotUseClaudius = 1234;

// Cards.
/// Fills empty places of the card bank.
inline constexpr int32_t NoCard = 10000;
/// A card replayed from the discard pile is named by this plus its position there.
inline constexpr int32_t CardOnDiscardShift = 1000;
inline constexpr int32_t MinimumCardsOnDiscardToPlayTribune = 2;

// The storehouse and its trades.
inline constexpr int32_t ResourcesTypesCount = 6;
inline constexpr int32_t NormalStoreSize = LogicConsts::DefaultStorageSpace;
inline constexpr int32_t AgripinaStoreSize = NormalStoreSize + ClaudiaAgrippinaSystem::StorehouseChange;
inline constexpr int32_t NormalTransactionCount = 2;
inline constexpr int32_t ServiusMarcellusTransactionCount = 3;
inline constexpr int32_t VitusMarcellusSellWinePrice =
    LogicConsts::DefaultWineValue + VitusMarcellusSystem::HowMuchMoreForAWine;
inline constexpr int32_t ClaudiusPompeiusMaxTransactions = 10;
inline constexpr int32_t MammercusMinimalDiscount = 10;
inline constexpr int32_t MinimumNumeriusGain = 6;
inline constexpr int32_t QuintusMinimumBuySwitch = 30;

}  // namespace game::ai::AIConst
