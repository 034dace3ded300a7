#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class ReadableGame;

// Goods. Lists are added up by StorehouseSystem::GetCostArray and EnumsLogic::Add.
/// What lies in his storehouse.
GoodsArray GoodsOfPlayer(const ReadableGame& model, int32_t playerId);
GoodsArray GetGoodsArray(const std::vector<GainGoodE>& expected);
GoodsArray GetGoodsArray(const std::vector<std::vector<GainGoodE>>& expected);
GoodsArray SubstractGoodArrays(const GoodsArray& left, const GoodsArray& right);
int32_t StorehouseGoodsValue(const GoodsArray& goods);
/// Without salt and fish.
int32_t CountClassicGoods(const GoodsArray& goods);
int32_t DistinctCountGoodTypesInArray(const GoodsArray& goods);
int32_t GetGoodsCount(const std::vector<GoodTypeWithQuantity>& goods);
int32_t GetGoodsOfType(GoodType type, const std::vector<GoodTypeWithQuantity>& goods);
std::vector<GoodTypeWithQuantity> MergeGoodsLists(const std::vector<GoodTypeWithQuantity>& first,
                                                  std::vector<GoodTypeWithQuantity> second);
/// Takes the second list off the first one.
void SubstractGoodsLists(std::vector<GoodTypeWithQuantity>& first, const std::vector<GoodTypeWithQuantity>& second);
/// What was paid and gained with a done action.
std::vector<GoodTypeWithQuantity> GetGoodFromAction(const ReadableGame& model, Entity action);

// What the storehouse of the current player shows in advance.
std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods, StorehouseSlotViewType type);
/// The slots of a payment. What the player has enough of is taken off his goods.
std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid, GoodsArray& playerGoods,
                                                                  StorehouseSlotViewType type);
/// Lowers the goods to what the player has; salt stands in for the rest.
GoodsArray CheckForSaltConversion(const ReadableGame& model, int32_t playerId, GoodsArray& heldGoods);
/// What pays one expected payment. Both arrays lose it. For any goods, the player has chosen some.
std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                               GoodsArray& playerGoods,
                                                               const std::vector<PayGoodsE>& payment);
std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods, GoodsArray& playerGoods,
                                                   const std::vector<PayGoodsE>& payment);
std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(std::optional<GoodsArray> selectedAnyGoods,
                                                            const GoodsArray& playerGoods,
                                                            const std::vector<std::vector<PayGoodsE>>& payments);

}  // namespace game
