#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "game/online/server/FairLines.h"

namespace game::online {

TEST(FairLines, WhoeverHasCostLeastComesNext) {
  FairLines lines;
  std::string served;
  const auto add = [&](const std::string& who, int count) {
    for (int i = 0; i < count; ++i) lines.Add(who, "network of " + who, [&served, who] { served += who; });
  };
  const auto serve = [&](int count) {
    served.clear();
    for (int i = 0; i < count; ++i) {
      const auto next = lines.Take();
      ASSERT_TRUE(next);
      next->first();
      *next->second += served.back() == 'G' ? 5'000 : 100;
    }
  };
  add("G", 1'000);
  serve(10);
  EXPECT_EQ(served, "GGGGGGGGGG") << "nobody else wants anything";
  add("a", 20);
  add("b", 20);
  serve(40);
  EXPECT_LE(std::ranges::count(served, 'G'), 2) << served;
}

TEST(FairLines, NobodyHasMuchUnderWayAtOnce) {
  FairLines lines;
  const auto add = [&lines](const std::string& who, const std::string& network, int count) {
    for (int i = 0; i < count; ++i) lines.Add(who, network, [] {});
  };
  const auto takeAll = [&lines] {
    std::vector<FairLines::Cost> underWay;
    while (const auto next = lines.Take()) {
      next->first();
      underWay.push_back(next->second);
    }
    return underWay;
  };
  add("greedy", "somewhere", 1'000);
  auto ofOne = takeAll();
  EXPECT_LT(ofOne.size(), 10U);
  for (int i = 0; i < 100; ++i) add("account " + std::to_string(i), "somewhere", 10);
  bool isHeard = false;
  lines.Add("anna", "home", [&isHeard] { isHeard = true; });
  EXPECT_LT(takeAll().size(), 50U);
  EXPECT_TRUE(isHeard);
  ofOne.clear();
  EXPECT_FALSE(takeAll().empty()) << "he goes on when something is done";
}

}  // namespace game::online
