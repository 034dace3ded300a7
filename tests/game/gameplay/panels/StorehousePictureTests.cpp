#include <gtest/gtest.h>

#include "game/foundation/EnumNames.h"
#include "game/gameplay/panels/player/StorehousePicture.h"

using namespace game;

namespace {

constexpr std::string_view KindLetters = "n+-!?m";

/// Writes goods as short texts: "FI2n" are two fish that stay.
std::string write(const StorehouseGoodStatus& good) {
  if (good.GoodType == GoodType::NONE) return ".";
  std::string text(NameOf(good.GoodType).substr(0, 2));
  if (good.Quantity != 1) text += std::to_string(good.Quantity);
  return text + KindLetters[static_cast<size_t>(good.Type)];
}

std::string write(const std::vector<StorehouseGoodStatus>& goods) {
  std::string text;
  for (const auto& good : goods) text += write(good) + " ";
  return text;
}

std::string write(const StorehousePicture& picture) {
  std::string text;
  for (const auto& slot : picture.Slots) {
    const bool spent = slot.Good.Type == StorehouseSlotViewType::TO_DISCARD;
    text += slot.Colonist == ColonistType::NoType         ? write(slot.Good)
            : slot.Colonist == ColonistType::LandColonist ? (spent ? "land-" : "land")
                                                          : (spent ? "sea-" : "sea");
    text += " ";
  }
  return text + "| " + write(picture.Gains) + "| " + write(picture.Losses) + "| " + write(picture.Warnings);
}

StorehouseGoodStatus good(GoodType type, StorehouseSlotViewType kind = StorehouseSlotViewType::NORMAL) {
  return {type, kind};
}

}  // namespace

TEST(StorehousePictureTest, ShowsWhatAChangeWouldLeave) {
  using enum GoodType;
  using enum StorehouseSlotViewType;
  const auto fish = good(FISH), brick = good(BRICK);
  const auto newFish = good(FISH, ADDITIONAL), paidFish = good(FISH, TO_DISCARD);
  struct Case {
    const char* What;
    std::vector<StorehouseGoodStatus> Goods;
    StorehouseColonists Colonists;
    StorehouseRoom Room;
    TransactionType Type;
    std::string Picture;
  };
  constexpr auto normal = TransactionType::NORMAL;
  const Case cases[] = {
      {"goods lie in order, colonists wait at the right end",
       {good(CLOTH), brick},
       {2, 1, 1, 0},
       {6, 1},
       normal,
       "BRn CLn . sea land- land | | | "},
      {"two fish share a slot", {fish, brick, fish, fish}, {}, {3, 0}, normal, "BRn FI2n FIn | | | "},
      {"one comes to an odd one", {fish, newFish}, {}, {2, 1}, normal, "FIm . | FIm | | "},
      {"the same at the fish market",
       {fish, newFish},
       {},
       {2, 1},
       TransactionType::FISH_MARKET_BUY,
       "FIm . | | FIm | "},
      {"one leaves beside five",
       {fish, fish, fish, fish, fish, paidFish},
       {},
       {3, 0},
       normal,
       "FI2n FI2n FIm | | FIm | "},
      {"only salt takes the last place",
       {good(BRICK, ADDITIONAL), good(SALT, ADDITIONAL)},
       {},
       {1, 1},
       normal,
       "SA+ | SA+ | | BR! "},
      {"what leaves makes room",
       {good(FOOD, ADDITIONAL), good(TOOL, TO_DISCARD)},
       {},
       {2, 0, true},
       normal,
       "FO+ TO- | FO+ | TO- | "},
      {"an exchange makes its own room",
       {good(FOOD, TO_DISCARD), good(SALT, ADDITIONAL)},
       {},
       {1, 0},
       TransactionType::TILE_EXCHANGE,
       "FO- | SA! | FO- | "},
      {"one of two fish without room joins another",
       {fish, newFish, newFish},
       {},
       {1, 0},
       normal,
       "FIm | FIm | | FI! "},
  };
  for (const auto& [what, goods, colonists, room, type, picture] : cases) {
    EXPECT_EQ(write(DrawStorehouse(goods, colonists, room, type)), picture) << what;
  }
}
