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
/// All goods that a done action contains: first those that the player has paid, then those that he has gained. All
/// quantities are positive.
std::vector<GoodTypeWithQuantity> GetGoodFromAction(const ReadableGame& model, Entity action);

// Functions for the preview of a payment in the player's storehouse. A StorehouseGoodStatus is one slot of the
// storehouse.
std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods, StorehouseSlotViewType type);
/// Returns slots for the paid goods, and for the goods that the player keeps. Subtracts the paid goods from
/// `playerGoods`, except for those of which he has too few. The list is empty if `type` isn't TO_DISCARD.
std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid, GoodsArray& playerGoods,
                                                                  StorehouseSlotViewType type);
/// Reduces each good in `heldGoods` to the quantity that the player has, and puts salt in place of the missing goods.
/// Returns the changed `heldGoods`.
GoodsArray CheckForSaltConversion(const ReadableGame& model, int32_t playerId, GoodsArray& heldGoods);
/// Returns the goods with which the player makes a payment, with salt in place of the goods that he lacks.
/// `selectedAnyGoods` contains the goods that he has selected for the part of the price that allows any good. The paid
/// goods are subtracted from `selectedAnyGoods` and `playerGoods`, but not the salt that replaces others.
std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                               GoodsArray& playerGoods,
                                                               const std::vector<PayGoodsE>& payment);
std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods, GoodsArray& playerGoods,
                                                   const std::vector<PayGoodsE>& payment);
std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(std::optional<GoodsArray> selectedAnyGoods,
                                                            const GoodsArray& playerGoods,
                                                            const std::vector<std::vector<PayGoodsE>>& payments);

}  // namespace game
