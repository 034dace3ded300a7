#pragma once

#include <cstdint>

#include "game/rules/forum/ClaudiaAgrippinaSystem.h"
#include "game/rules/forum/VitusMarcellusSystem.h"
#include "game/rules/model/LogicConsts.h"

namespace game::ai::AIConst {

// Numbers of places. The place of a line is its index in AIBoard::lines, that of a city its index in AIBoard::cities
// plus CityIndexShift. Greater numbers stand for colonists that aren't on the board yet.
inline constexpr int32_t CityIndexShift = 300;
/// Place of a new colonist that may start in any city that accepts one.
inline constexpr int32_t VirtualCityIndex = 2000;
/// Place of a new colonist that starts in one of the capitals.
inline constexpr int32_t SemiVirtualCityIndex = 2001;
constexpr bool IsCity(int32_t place) {
  return place >= CityIndexShift && place < VirtualCityIndex;
}
constexpr bool IsLine(int32_t place) {
  return place >= 0 && place < CityIndexShift;
}

// Special values in AIVirtualStore: a Prefect that takes coins in place of a harvest, and a harvest without a sale by
// the forum tile ClaudiusPompeius.
inline constexpr int32_t PrefectPlayedForCoinsIndex = 1234;
inline constexpr int32_t NotUseClaudius = 1234;

// Cards.
/// Marks an empty slot of the card bank.
inline constexpr int32_t NoCard = 10000;
/// Added to the index of a card in the discard pile, to tell it from an index in the hand.
inline constexpr int32_t CardOnDiscardShift = 1000;
inline constexpr int32_t MinimumCardsOnDiscardToPlayTribune = 2;

// The storehouse and its trades.
inline constexpr int32_t ResourcesTypesCount = 6;
inline constexpr int32_t NormalStoreSize = LogicConsts::DefaultStorageSpace;
// Misspelt: AgrippinaStoreSize.
inline constexpr int32_t AgripinaStoreSize = NormalStoreSize + ClaudiaAgrippinaSystem::StorehouseChange;
inline constexpr int32_t NormalTransactionCount = 2;
inline constexpr int32_t ServiusMarcellusTransactionCount = 3;
inline constexpr int32_t VitusMarcellusSellWinePrice =
    LogicConsts::DefaultWineValue + VitusMarcellusSystem::HowMuchMoreForAWine;
inline constexpr int32_t ClaudiusPompeiusMaxTransactions = 10;
inline constexpr int32_t MammercusMinimalDiscount = 10;  // Misspelt: MamercusMinimalDiscount.
inline constexpr int32_t MinimumNumeriusGain = 6;
inline constexpr int32_t QuintusMinimumBuySwitch = 30;

}  // namespace game::ai::AIConst
