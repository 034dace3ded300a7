#include "game/gameplay/panels/player/StorehousePicture.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

using Goods = std::vector<StorehouseGoodStatus>;
using enum StorehouseSlotViewType;

/// The number of fish for each type of slot, in the order in which the types were found.
using FishCounts = std::vector<std::pair<StorehouseSlotViewType, int32_t>>;

int32_t* countOf(FishCounts& counts, StorehouseSlotViewType type) {
  const auto found = std::ranges::find(counts, type, &FishCounts::value_type::first);
  return found == counts.end() ? nullptr : &found->second;
}

FishCounts countFish(const Goods& goods) {
  FishCounts counts;
  for (auto good = goods.rbegin(); good != goods.rend(); ++good) {
    if (good->GoodType != GoodType::FISH) continue;
    if (!countOf(counts, good->Type)) counts.emplace_back(good->Type, 0);
    *countOf(counts, good->Type) += good->Quantity;
  }
  return counts;
}

/// Lets the last one of the fish that stay share its slot with a fish that is added or leaves, if an odd number of fish
/// stay. Returns whether it shares its slot with a fish that leaves.
bool mixOddFish(FishCounts& counts) {
  bool goes = false;
  for (const auto other : {ADDITIONAL, TO_DISCARD}) {
    auto* staying = countOf(counts, NORMAL);
    auto* changing = countOf(counts, other);
    const bool mixes = staying && changing && *staying % 2 == 1 && (other == TO_DISCARD || *changing % 2 == 1);
    if (!mixes) continue;
    --*staying;
    --*changing;
    counts.emplace_back(FISH_MIXED, 1);
    goes |= other == TO_DISCARD;
  }
  return goes;
}

bool pairFish(Goods& goods) {
  FishCounts counts = countFish(goods);
  std::erase_if(goods, [](const auto& good) { return good.GoodType == GoodType::FISH; });
  const bool goes = mixOddFish(counts);
  const auto rank = [](const auto& entry) { return entry.first == NORMAL ? 0 : entry.first == FISH_MIXED ? 1 : 2; };
  std::ranges::stable_sort(counts, {}, rank);
  for (const auto& [type, count] : counts) {
    for (int32_t left = count; left > 0; left -= 2)
      goods.push_back({GoodType::FISH, type, GoodType::NONE, std::min(left, 2)});
  }
  return goes;
}

/// Marks the added goods as NO_SPACE if there isn't room for all of them. Salt that fits isn't marked.
void checkRoom(Goods& goods, const StorehouseRoom& room) {
  auto free = room.Free;
  if (room.DiscardFirst)
    free += static_cast<int32_t>(std::ranges::count(goods, TO_DISCARD, &StorehouseGoodStatus::Type));
  if (free >= std::ranges::count(goods, ADDITIONAL, &StorehouseGoodStatus::Type)) return;
  for (auto& good : goods) {
    if (good.Type != ADDITIONAL) continue;
    if (good.GoodType == GoodType::SALT && free > 0) {
      --free;
    } else {
      good.Type = NO_SPACE;
    }
  }
}

/// Lets a fish for which there is no room share a slot with the last fish that stays, if an odd number of fish stay.
void letFishJoin(Goods& goods, std::vector<StorehousePicture::Slot>& slots) {
  FishCounts counts = countFish(goods);
  const auto* staying = countOf(counts, NORMAL);
  if (!staying || *staying % 2 == 0 || !countOf(counts, NO_SPACE)) return;
  const auto isOdd = [](const StorehouseGoodStatus& good) {
    return good.GoodType == GoodType::FISH && good.Type == NORMAL && good.Quantity == 1;
  };
  const auto odd = std::find_if(goods.rbegin(), goods.rend(), isOdd);
  odd->Type = FISH_MIXED;
  const auto slot = std::find_if(slots.rbegin(), slots.rend(), [&](const auto& drawn) { return isOdd(drawn.Good); });
  if (slot != slots.rend()) slot->Good.Type = FISH_MIXED;
  const auto waiting = std::find_if(goods.rbegin(), goods.rend(), [](const auto& good) {
    return good.GoodType == GoodType::FISH && good.Type == NO_SPACE;
  });
  if (--waiting->Quantity == 0) goods.erase(std::next(waiting).base());
}

void placeColonists(StorehousePicture& picture, const StorehouseColonists& colonists) {
  auto slot = picture.Slots.end();
  const auto place = [&](int32_t count, int32_t spent, ColonistType type) {
    const auto first = slot - std::min<ptrdiff_t>(count, slot - picture.Slots.begin());
    for (auto it = first; it != slot; ++it) {
      *it = {{.Type = it - first < spent ? TO_DISCARD : NORMAL}, type};
    }
    slot = first;
  };
  place(colonists.Land, colonists.SpentLand, ColonistType::LandColonist);
  place(colonists.Sea, colonists.SpentSea, ColonistType::SeaColonist);
  picture.SpentColonists.assign(static_cast<size_t>(colonists.SpentLand), ColonistType::LandColonist);
  picture.SpentColonists.insert(picture.SpentColonists.end(), static_cast<size_t>(colonists.SpentSea),
                                ColonistType::SeaColonist);
}

}  // namespace

StorehousePicture DrawStorehouse(Goods goods, const StorehouseColonists& colonists, const StorehouseRoom& room,
                                 TransactionType type) {
  const bool doesOddFishGo = pairFish(goods);
  checkRoom(goods, room);

  StorehousePicture picture;
  picture.IsExchange = type == TransactionType::TILE_EXCHANGE;
  Goods shown = goods;
  std::erase_if(shown, [](const auto& good) { return good.Type == NO_SPACE; });
  std::ranges::stable_sort(shown, {}, &StorehouseGoodStatus::GoodType);
  shown.resize(static_cast<size_t>(room.Space));
  for (const auto& good : shown) picture.Slots.push_back({good});
  placeColonists(picture, colonists);
  letFishJoin(goods, picture.Slots);

  std::ranges::stable_sort(goods, {}, &StorehouseGoodStatus::GoodType);
  const bool isLoss = doesOddFishGo || type == TransactionType::FISH_MARKET_BUY;
  auto& mixed = isLoss ? picture.Losses : picture.Gains;
  // In an exchange, each good takes the place of the one that is handed over.
  auto& waiting = picture.IsExchange ? picture.Gains : picture.Warnings;
  for (const auto kind : {ADDITIONAL, TO_DISCARD, NO_SPACE, FISH_MIXED}) {
    auto& list = kind == ADDITIONAL   ? picture.Gains
                 : kind == TO_DISCARD ? picture.Losses
                 : kind == NO_SPACE   ? waiting
                                      : mixed;
    std::ranges::copy_if(goods, std::back_inserter(list), [&](const auto& good) { return good.Type == kind; });
  }
  return picture;
}

}  // namespace game
