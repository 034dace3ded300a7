#include <gmock/gmock.h>

#include "game/gameplay/controller/StorehousePreview.h"
#include "game/rules/model/EnumsLogic.h"

namespace {

using namespace game;

GoodsArray goods(std::initializer_list<GoodTypeWithQuantity> list) {
  GoodsArray array{};
  for (const auto& good : list) array[EnumsLogic::ToIndex(good.GoodType)] = good.Quantity;
  return array;
}

std::string text(const std::vector<GoodTypeWithQuantity>& list) {
  std::string text;
  for (const auto& good : list)
    text += std::to_string(EnumsLogic::ToIndex(good.GoodType)) + "x" + std::to_string(good.Quantity) + " ";
  return text;
}

TEST(Payments, TakeChosenGoodsForAnyAndSaltForWhatIsMissing) {
  struct Case {
    std::vector<PayGoodsE> Payment;
    GoodsArray Held;
    std::optional<GoodsArray> Chosen;
    std::vector<GoodTypeWithQuantity> Paid;
    GoodsArray Left;
  };
  const std::vector<Case> cases{
      {{{{GoodType::BRICK, 2}}, {{GoodType::FOOD, 1}}},
       goods({{GoodType::BRICK, 1}, {GoodType::FOOD, 3}, {GoodType::SALT, 2}}),
       {},
       {{GoodType::BRICK, 1}, {GoodType::FOOD, 1}, {GoodType::SALT, 1}},
       goods({{GoodType::FOOD, 2}, {GoodType::SALT, 2}})},
      {{{{GoodType::ANY, 2}}},
       goods({{GoodType::TOOL, 1}, {GoodType::WINE, 3}}),
       goods({{GoodType::TOOL, 1}, {GoodType::WINE, 3}}),
       {{GoodType::TOOL, 1}, {GoodType::WINE, 1}},
       goods({{GoodType::TOOL, 1}, {GoodType::WINE, 3}})},
      {{{{GoodType::ANY, 2}}}, goods({{GoodType::WINE, 3}}), {}, {}, goods({{GoodType::WINE, 3}})},
  };
  for (size_t index = 0; index < cases.size(); ++index) {
    auto [payment, held, chosen, paid, left] = cases[index];
    EXPECT_EQ(text(GetGoodTypesToPayForExpected(chosen, held, payment)), text(paid)) << index;
    EXPECT_EQ(held, left) << index;
  }
}

TEST(Payments, AreSeenInTheStorehouseInAdvance) {
  const std::vector<std::vector<PayGoodsE>> twoBricks{{{{GoodType::BRICK, 1}}}, {{{GoodType::BRICK, 1}}}};
  using Type = StorehouseSlotViewType;
  EXPECT_THAT(GetStorehouseGoodViewList({}, goods({{GoodType::BRICK, 1}, {GoodType::SALT, 2}}), twoBricks),
              testing::ElementsAre(StorehouseGoodStatus{GoodType::BRICK, Type::TO_DISCARD},
                                   StorehouseGoodStatus{GoodType::SALT, Type::NORMAL},
                                   StorehouseGoodStatus{GoodType::SALT, Type::TO_DISCARD}));

  const auto chosen = goods({{GoodType::WINE, 1}});
  EXPECT_THAT(GetStorehouseGoodViewList(chosen, goods({{GoodType::WINE, 2}}), {{{{GoodType::ANY, 1}}}}),
              testing::ElementsAre(StorehouseGoodStatus{GoodType::WINE, Type::NORMAL},
                                   StorehouseGoodStatus{GoodType::WINE, Type::TO_DISCARD, GoodType::ANY}));
}

TEST(Goods, OfTwoListsBecomeOne) {
  const auto merged =
      MergeGoodsLists({{GoodType::BRICK, 1}, {GoodType::WINE, 2}}, {{GoodType::WINE, 1}, {GoodType::FOOD, 1}});
  EXPECT_EQ(text(merged), text({{GoodType::WINE, 3}, {GoodType::FOOD, 1}, {GoodType::BRICK, 1}}));
}

}  // namespace
