#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class ReadableGame;

// Functions for lists of goods.
/// The goods in the player's storehouse.
GoodsArray GoodsOfPlayer(const ReadableGame& model, int32_t playerId);
GoodsArray GetGoodsArray(const std::vector<GainGoodE>& expected);
GoodsArray GetGoodsArray(const std::vector<std::vector<GainGoodE>>& expected);
GoodsArray SubstractGoodArrays(const GoodsArray& left, const GoodsArray& right);  // Misspelt: SubtractGoodArrays.
int32_t StorehouseGoodsValue(const GoodsArray& goods);
/// The number of goods without salt and fish.
int32_t CountClassicGoods(const GoodsArray& goods);
int32_t DistinctCountGoodTypesInArray(const GoodsArray& goods);
int32_t GetGoodsCount(const std::vector<GoodTypeWithQuantity>& goods);
int32_t GetGoodsOfType(GoodType type, const std::vector<GoodTypeWithQuantity>& goods);
std::vector<GoodTypeWithQuantity> MergeGoodsLists(const std::vector<GoodTypeWithQuantity>& first,
                                                  std::vector<GoodTypeWithQuantity> second);
/// Subtracts the quantities of the second list from those of the first.
// Misspelt: SubtractGoodsLists.
void SubstractGoodsLists(std::vector<GoodTypeWithQuantity>& first, const std::vector<GoodTypeWithQuantity>& second);
/// The goods that were paid and gained with a done action.
std::vector<GoodTypeWithQuantity> GetGoodFromAction(const ReadableGame& model, Entity action);

// Functions that return slots, which show a preview in the current player's storehouse.
std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods, StorehouseSlotViewType type);
/// Slots for the paid goods, and for the goods that the player keeps. Paid goods of which he has enough are subtracted
/// from `playerGoods`.
std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid, GoodsArray& playerGoods,
                                                                  StorehouseSlotViewType type);
/// Reduces each good in `heldGoods` to the quantity that the player has, and adds salt in place of the missing ones.
GoodsArray CheckForSaltConversion(const ReadableGame& model, int32_t playerId, GoodsArray& heldGoods);
/// The goods with which the player makes a payment. They are subtracted from both arrays, except for salt that replaces
/// missing goods. `selectedAnyGoods` contains the goods that he has selected for the part of the price that allows any
/// good.
std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                               GoodsArray& playerGoods,
                                                               const std::vector<PayGoodsE>& payment);
std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods, GoodsArray& playerGoods,
                                                   const std::vector<PayGoodsE>& payment);
std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(std::optional<GoodsArray> selectedAnyGoods,
                                                            const GoodsArray& playerGoods,
                                                            const std::vector<std::vector<PayGoodsE>>& payments);

}  // namespace game
