#include "game/gameplay/animations/ShowAction.h"

#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/animations/BoardShows.h"
#include "game/gameplay/animations/CardShows.h"
#include "game/gameplay/animations/GoodsShows.h"
#include "game/gameplay/animations/ShownAction.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

namespace {

/// Whose actions are animated: only those of opponents and replays, or also those of the local player.
enum class Of { Opponents, Everybody };

struct Show {
  engine::ComponentType Answer;
  Of Whose;
  std::function<void(AnimationsManager&, const ShownAction&, const std::vector<engine::Record>&)> Start;
};

/// Makes a row of the table below, for an answer that consists of one record.
template <typename T>
Show showOf(Of whose, void (*start)(AnimationsManager&, const ShownAction&, const T&)) {
  return {engine::ComponentTypes::Of<T>(), whose, [start](auto& stage, const auto& action, const auto& records) {
            start(stage, action, records.front().template As<T>());
          }};
}

/// Makes a row of the table below, for an answer that is a list of records.
template <typename T>
Show showOf(Of whose, void (*start)(AnimationsManager&, const ShownAction&, const std::vector<T>&)) {
  return {engine::ComponentTypes::Of<T>(), whose, [start](auto& stage, const auto& action, const auto& records) {
            std::vector<T> elements;
            for (const auto& record : records) elements.push_back(record.template As<T>());
            start(stage, action, elements);
          }};
}

const std::vector<Show>& shows() {
  static const std::vector<Show> Shows{
      // Provinces and goods.
      showOf(Of::Everybody, ShowProduction),
      showOf(Of::Everybody, ShowChosenGood),
      showOf(Of::Everybody, ShowCoinsForColonists),
      showOf(Of::Everybody, ShowCoinsFromProvinces),
      showOf(Of::Everybody, ShowBonusFood),
      showOf(Of::Everybody, ShowGoodFromRomanCastle),
      showOf(Of::Everybody, ShowGainedGoods),
      showOf(Of::Everybody, ShowCoinsForHouses),
      showOf(Of::Opponents, ShowPurchase),
      showOf(Of::Opponents, ShowSale),
      showOf(Of::Opponents, ShowSaleAtOnce),
      showOf(Of::Opponents, ShowPurchaseFromForumTile),
      showOf(Of::Opponents, ShowExchange),
      // Colonists and houses.
      showOf(Of::Everybody, ShowColonistsMove),
      showOf(Of::Everybody, ShowBoughtColonists),
      showOf(Of::Everybody, ShowBoughtColonist),
      showOf(Of::Opponents, ShowFirstColonists),
      showOf(Of::Everybody, ShowColonistToHarbor),
      showOf(Of::Everybody, ShowColonistsToTradingPosts),
      showOf(Of::Everybody, ShowBuiltHouses),
      // Cards, forum tiles and the fish market.
      showOf(Of::Opponents, ShowPlayedCard),
      showOf(Of::Opponents, ShowReturnedCards),
      showOf(Of::Opponents, ShowBoughtCards),
      showOf(Of::Everybody, ShowPraefectusOnHisWay),
      showOf(Of::Opponents, ShowForumTileFromBank),
      showOf(Of::Opponents, ShowForumTileFromList),
      showOf(Of::Opponents, ShowForumTileOfType),
      showOf(Of::Opponents, ShowPlayedForumTile),
      showOf(Of::Opponents, ShowFishMarket),
  };
  return Shows;
}

void start(AnimationsManager& stage, const ShownAction& action, const std::vector<engine::Record>& records) {
  if (records.empty()) return;
  for (const auto& show : shows()) {
    const bool isShown = show.Whose == Of::Everybody || !action.IsLocal;
    if (isShown && show.Answer == records.front().Type()) show.Start(stage, action, records);
  }
}

}  // namespace

void ShowAction(AnimationsManager& stage, const ShownAction& action) {
  for (const auto& answer : action.Answer.ComponentDataList) {
    if (IsOneOf<ConfirmEndTurnA>(answer.Type())) return stage.AbortAllAnimations();
    start(stage, action, {answer});
  }
  for (const auto& list : action.Answer.BufferElementDataList) start(stage, action, list);
}

}  // namespace game
