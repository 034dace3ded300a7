#include "game/gameplay/controller/CardPayment.h"

#include <algorithm>

#include "game/gameplay/controller/StorehousePreview.h"
#include "game/rules/cards/BuyCardFromBankSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

using enum StorehouseSlotViewType;

bool isFree(const StorehouseGoodStatus& good) {
  return good.Type == NORMAL && good.GoodType != GoodType::FISH;
}

/// Finds a good that can pay for the wanted one: the same good, or otherwise salt. Returns null if the storehouse has
/// neither.
StorehouseGoodStatus* findFor(std::vector<StorehouseGoodStatus>& goods, GoodType wanted) {
  for (const GoodType type : {wanted, GoodType::SALT}) {
    const auto found = std::ranges::find(goods, StorehouseGoodStatus{type});
    if (found != goods.end()) return &*found;
  }
  return nullptr;
}

}  // namespace

CardPayment::CardPayment(const GoodsArray& storehouse) : goods(GoodsArrayToStorehouseGoodList(storehouse, NORMAL)) {}

int32_t CardPayment::countFree() const {
  return static_cast<int32_t>(std::ranges::count_if(goods, isFree));
}

CardPayment::Means CardPayment::Pay(GoodType good) {
  if (countFree() <= anyGoods) return Means::Missing;
  if (good == GoodType::ANY) {
    ++anyGoods;
    return Means::Good;
  }
  StorehouseGoodStatus* paid = findFor(goods, good);
  if (!paid) return Means::Missing;
  const bool isSubstitute = paid->GoodType != good;
  paid->Type = TO_DISCARD;
  if (isSubstitute) paid->BadgeType = good;
  return isSubstitute ? Means::Salt : Means::Good;
}

std::vector<StorehouseGoodStatus> CardPayment::Preview() const {
  auto preview = goods;
  std::vector<StorehouseGoodStatus*> free;
  for (auto& good : preview) {
    if (isFree(good)) free.push_back(&good);
  }
  // Salt is more useful than other goods, so it is given last.
  const auto salt =
      std::ranges::stable_partition(free, [](const auto* good) { return good->GoodType != GoodType::SALT; });
  const std::vector<StorehouseGoodStatus*> others(free.begin(), salt.begin());
  const bool areAlike =
      std::ranges::all_of(others, [&](const auto* good) { return good->GoodType == others.front()->GoodType; });
  if (!areAlike && anyGoods < static_cast<int32_t>(others.size())) {
    preview.insert(preview.end(), static_cast<size_t>(anyGoods), {GoodType::ANY, NO_SPACE});
    return preview;
  }
  for (int32_t i = 0; i < anyGoods; ++i) {
    free[static_cast<size_t>(i)]->Type = TO_DISCARD;
    free[static_cast<size_t>(i)]->BadgeType = GoodType::ANY;
  }
  return preview;
}

CardPayment PaymentFor(const ReadableGame& model, int32_t playerId, const std::vector<Entity>& cards) {
  CardPayment payment(GoodsOfPlayer(model, playerId));
  const Entity purchase = model.GetExpected(playerId);
  for (const Entity card : cards) {
    const auto price =
        model.GetSystem<BuyCardFromBankSystem>().PriceOf(purchase, model.GetComponentData<CardInBank>(card).Index);
    for (const GoodType good : UnitsOf(price)) payment.Pay(good);
  }
  return payment;
}

bool CanPayForAnyCard(const ReadableGame& model, int32_t playerId, bool isPlaceFree) {
  const auto& bank = model.GetSystem<CardBankSystem>();
  const auto goods = GoodsOfPlayer(model, playerId);
  return std::ranges::any_of(bank.GetAllCardFromBankSorted(false), [&](const CardInBankData& card) {
    auto price = bank.GetCardCost(card.CardEntity);
    if (!isPlaceFree) EnumsLogic::Add(price, bank.GetSlotCost(card.Index, playerId));
    CardPayment payment(goods);
    return std::ranges::all_of(UnitsOf(price),
                               [&](GoodType good) { return payment.Pay(good) != CardPayment::Means::Missing; });
  });
}

std::vector<GoodType> UnitsOf(const std::vector<GoodTypeWithQuantity>& price) {
  std::vector<GoodType> units;
  for (const auto& [good, quantity] : price) units.insert(units.end(), static_cast<size_t>(quantity), good);
  return units;
}

}  // namespace game
