#include <gtest/gtest.h>

#include "game/rules/goods/GainPlan.h"
#include "game/rules/goods/StorehouseSystem.h"

namespace {

using namespace game;
using enum GoodType;
using Goods = std::vector<GoodTypeWithQuantity>;

const auto arrayOf = StorehouseSystem::GetCostArray;

TEST(GainPlan, LeavesToThePlayerWhatHeCanChoose) {
  const struct {
    const char* Name;
    Goods Gain;
    int32_t Space, HeldFish;
    Goods Taken;
    int32_t Places;
    Goods Offer;
  } cases[] = {
      {"everything fits", {{BRICK, 2}, {FISH, 3}}, 4, 0, {{BRICK, 2}, {FISH, 3}}, 0, {}},
      {"one kind", {{WINE, 3}}, 2, 0, {{WINE, 2}}, 0, {}},
      {"salt first, then one kind", {{SALT, 1}, {WINE, 3}}, 2, 0, {{SALT, 1}, {WINE, 1}}, 0, {}},
      {"salt alone fills it", {{SALT, 2}, {WINE, 1}, {CLOTH, 1}}, 2, 0, {{SALT, 2}}, 0, {}},
      {"two kinds", {{WINE, 2}, {CLOTH, 2}}, 3, 0, {}, 3, {{WINE, 2}, {CLOTH, 2}}},
      {"no more than there is room for", {{WINE, 3}, {CLOTH, 1}}, 1, 0, {}, 1, {{WINE, 1}, {CLOTH, 1}}},
      {"two fish share a place", {{FISH, 3}}, 1, 0, {{FISH, 2}}, 0, {}},
      {"a fish joins the odd one", {{FISH, 2}, {BRICK, 1}}, 0, 3, {{FISH, 1}}, 0, {}},
      {"salt against fish", {{SALT, 1}, {FISH, 2}}, 1, 0, {}, 1, {{SALT, 1}, {FISH, 2}}},
      {"nothing fits", {{BRICK, 1}, {FISH, 1}}, 0, 2, {}, 0, {}},
  };
  for (const auto& c : cases) {
    const GainPlan plan = PlanGain(c.Gain, c.Space, c.HeldFish);
    EXPECT_EQ(arrayOf(plan.Taken), arrayOf(c.Taken)) << c.Name;
    EXPECT_EQ(plan.Places, c.Places) << c.Name;
    EXPECT_EQ(plan.Offer, arrayOf(c.Offer)) << c.Name;
  }
}

}  // namespace
