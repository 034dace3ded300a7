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
/// Seconds between the arrivals of two goods that fly together.
constexpr double FlightDelay = 0.1;
constexpr float FlightScale = 1.5f;

constexpr double OwnCoinsTime = 1.5;
constexpr double OthersCoinsTime = 1;
/// Seconds from the start of the coins' animation until a coin flies on to the panel of an opponent.
constexpr double CoinLeaves = 0.85;

engine::Routine flyLater(AnimationsManager& stage, int32_t player, glm::vec3 from) {
  auto rise = engine::Seconds(CoinLeaves);
  co_await rise;
  stage.Windows().PlayersPanelController().AddCoinAnim(player, from, FlightTime, FlightScale, stage.Completion());
}

}  // namespace

void FlyToPlayer(AnimationsManager& stage, int32_t player, GoodType good, const glm::vec3& from, size_t place) {
  const auto& windows = stage.Windows();
  const double time = FlightTime + FlightDelay * static_cast<double>(place);
  if (player == HelperOf(stage).GetLastLocalAndHumanOrReplayRequester()) {
    windows.CurrentPlayerPanelController().AddGoodAnim(good, from, time, FlightScale, stage.Completion());
  } else {
    windows.PlayersPanelController().AddGoodAnim(player, good, from, time, FlightScale, stage.Completion());
  }
}

void PayOut(AnimationsManager& stage, const ShownAction& action, Entity payer, int32_t coins) {
  const auto from = stage.Windows().Get<IProvinceTokenViewController>().AnimateCoins(
      payer, coins, action.IsLocal ? OwnCoinsTime : OthersCoinsTime, stage.Completion());
  if (!action.IsLocal) stage.Play(flyLater(stage, action.PlayerId, from));
}

void FlyFromProvince(AnimationsManager& stage, int32_t player, const std::vector<GoodTypeWithQuantity>& goods,
                     Entity province) {
  const auto& board = stage.Windows().BoardView();
  const auto bounds = stage.Windows().GetProvinceBounds(province);
  const auto& cities = stage.Model().GetSystem<CitiesSystem>();
  auto producers = cities.GetPlayerCitiesWithHousesInAProvince(player, province);
  size_t place = 0;
  for (const auto& [good, quantity] : goods) {
    for (int32_t unit = 0; unit < quantity; ++unit) {
      const auto city = std::ranges::find(producers, good,
                                          [&](Entity producer) { return cities.GetProductionGood(producer).GoodType; });
      if (city == producers.end() && bounds.size() < 2) continue;
      const glm::vec3 from = city == producers.end() ? (bounds[0] + bounds[1]) * 0.5f : board.PositionOf(*city);
      if (city != producers.end()) producers.erase(city);
      FlyToPlayer(stage, player, good, from, place++);
    }
  }
}

}  // namespace game
