/*
 * Lets goods and coins fly from the board to the panels of players. FlyToPlayer picks the panel,
 * FlyFromProvince splits the goods of a province among the places they come from, and PayOut joins
 * the coins' animation on the board to a flight to an opponent's panel. Each flight carries a
 * completion, so the stage waits for it.
 */
#include "game/gameplay/animations/GoodsFlight.h"

#include <algorithm>

#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/animations/ShownAction.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/rules/board/CitiesSystem.h"

namespace game {

namespace {

constexpr double FlightTime = 0.7;
/// The size of a good or coin when it starts, relative to its size in the panel.
constexpr float FlightScale = 3;

/// Seconds from the start of the coins' animation until a coin flies on to the panel of an opponent.
constexpr double CoinLeaves = 0.85;

engine::Routine flyLater(AnimationsManager& stage, int32_t player, glm::vec3 from) {
  auto rise = engine::Seconds(CoinLeaves);
  // Play holds a ticket during this wait. The flight adds its own before the routine ends, so
  // IsAnimating stays true in between.
  co_await rise;
  stage.Windows().PlayersPanelController().AddCoinAnim(player, from, FlightTime, FlightScale, stage.Completion());
}

}  // namespace

void FlyToPlayer(AnimationsManager& stage, int32_t player, GoodType good, const glm::vec3& from) {
  const auto& windows = stage.Windows();
  // The current player's panel takes no player number, so it serves only the viewer. Goods of
  // anyone else go to the players panel, which is told whose they are.
  if (player == HelperOf(stage).GetLastLocalAndHumanOrReplayRequester()) {
    windows.CurrentPlayerPanelController().AddGoodAnim(good, from, FlightTime, FlightScale, stage.Completion());
  } else {
    windows.PlayersPanelController().AddGoodAnim(player, good, from, FlightTime, FlightScale, stage.Completion());
  }
}

void PayOut(AnimationsManager& stage, const ShownAction& action, Entity payer, int32_t coins) {
  const auto from = stage.Windows().Get<IProvinceTokenViewController>().AnimateCoins(payer, coins, action.IsLocal,
                                                                                     stage.Completion());
  // AnimateCoins returns the place where this second flight starts. One coin flies on, whatever
  // the amount.
  if (!action.IsLocal) stage.Play(flyLater(stage, action.PlayerId, from));
}

void FlyFromProvince(AnimationsManager& stage, int32_t player, std::vector<GoodTypeWithQuantity> goods,
                     Entity province) {
  const auto& board = stage.Windows().BoardView();
  const auto& cities = stage.Model().GetSystem<CitiesSystem>();
  // The goods are a copy that is counted down. With 3 of a good and two cities that make 1 each,
  // one flight starts from each city, and the 1 left over flies from the province. A city that
  // makes 2 is passed over if only 1 is left.
  for (const Entity city : cities.GetPlayerCitiesWithHousesInAProvince(player, province)) {
    const auto made = cities.GetProductionGood(city);
    const auto covers = [&](const auto& good) {
      return good.GoodType == made.GoodType && good.Quantity >= made.Quantity;
    };
    const auto gained = std::ranges::find_if(goods, covers);
    if (gained == goods.end()) continue;
    gained->Quantity -= made.Quantity;
    FlyToPlayer(stage, player, made.GoodType, board.PositionOf(city));
  }
  // What no city has made is the bonus of the province.
  for (const auto& [good, quantity] : goods) {
    if (quantity > 0) FlyToPlayer(stage, player, good, board.PositionOf(province));
  }
}

}  // namespace game
