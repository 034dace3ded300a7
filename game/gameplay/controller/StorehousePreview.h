#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class ReadableGame;

// Lists of goods. To add them up, use StorehouseSystem::GetCostArray and EnumsLogic::Add.
/// The goods in the player's storehouse.
GoodsArray GoodsOfPlayer(const ReadableGame& model, int32_t playerId);
GoodsArray GetGoodsArray(const std::vector<GainGoodE>& expected);
GoodsArray GetGoodsArray(const std::vector<std::vector<GainGoodE>>& expected);
GoodsArray SubstractGoodArrays(const GoodsArray& left, const GoodsArray& right);
int32_t StorehouseGoodsValue(const GoodsArray& goods);
/// The number of goods without salt and fish.
int32_t CountClassicGoods(const GoodsArray& goods);
int32_t DistinctCountGoodTypesInArray(const GoodsArray& goods);
int32_t GetGoodsCount(const std::vector<GoodTypeWithQuantity>& goods);
int32_t GetGoodsOfType(GoodType type, const std::vector<GoodTypeWithQuantity>& goods);
std::vector<GoodTypeWithQuantity> MergeGoodsLists(const std::vector<GoodTypeWithQuantity>& first,
                                                  std::vector<GoodTypeWithQuantity> second);
/// Subtracts the second list from the first one.
void SubstractGoodsLists(std::vector<GoodTypeWithQuantity>& first, const std::vector<GoodTypeWithQuantity>& second);
/// The goods that were paid and gained with a done action.
std::vector<GoodTypeWithQuantity> GetGoodFromAction(const ReadableGame& model, Entity action);

// Slots for a preview in the current player's storehouse.
std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods, StorehouseSlotViewType type);
/// Slots for the paid goods and for those that are left. Where the player has enough of a good, the paid ones are
/// subtracted from `playerGoods`.
std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid, GoodsArray& playerGoods,
                                                                  StorehouseSlotViewType type);
/// Reduces `heldGoods` to what the player has, and replaces missing goods by salt.
GoodsArray CheckForSaltConversion(const ReadableGame& model, int32_t playerId, GoodsArray& heldGoods);
/// The goods that pay for an expected payment. They are subtracted from both arrays, except for salt that replaces
/// missing goods. `selectedAnyGoods` holds the player's choice where the price allows any good.
std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                               GoodsArray& playerGoods,
                                                               const std::vector<PayGoodsE>& payment);
std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods, GoodsArray& playerGoods,
                                                   const std::vector<PayGoodsE>& payment);
std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(std::optional<GoodsArray> selectedAnyGoods,
                                                            const GoodsArray& playerGoods,
                                                            const std::vector<std::vector<PayGoodsE>>& payments);

}  // namespace game
