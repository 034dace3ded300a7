/*
 * Registers samples that show the fish market in chosen situations, for both markets and for
 * partners with forum tiles. Each sample pairs a SampleGame, which describes rules, round and
 * changes to the model, with a function that runs on the finished view. For the window alone, that
 * function has to do what the game does otherwise: refresh, set the first spot, open and perhaps
 * choose. In the whole scene the game opens the window, and the sample waits for it.
 */
#include "game/gameplay/forum/fishmarket/FishMarketSamples.h"

#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/FishMarketVisit.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/forum/TileSamples.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

// The view and its samples are registered under the same name.
constexpr std::string_view View = "Game/Fish market";

void giveMoney(ReadableGame& model) {
  model.GetSystem<StorehouseSystem>().AddGoods(model.GetStorehouseEntityWithPlayerID(0), {GoodType::FISH, 2});
  model.World().Set(model.GetPlayerEntityWithID(0), Coins{6});
  model.GetSystem<FishMarketSystem>().AddCoinsToIndex(4, 2);
}

SampleGame visit(RuleVariantFishMarket market, int32_t round) {
  return {.Expects = engine::ComponentTypes::Of<MoveTokenOnFishMarketE>(),
          .Round = round,
          .Seats = 4,
          .Rules = RulesWith([market](auto& rules) { rules.ruleVariantFishMarket = market; }),
          .Change = giveMoney};
}

SampleGame visitOfPartners() {
  using enum ForumTileType;
  SampleGame game = visit(RuleVariantFishMarket::EnabledCaostal, 3);
  RulesDataContainer rules;
  // The rules are stored as one packed value, so they are unpacked, changed and packed again. This
  // keeps the market that visit has set.
  rules.SetupFromHashedValue(game.Rules);
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  rules.ruleVariantExtraForumTiles = RuleVariantExtraForumTiles::Enabled;
  game.Rules = rules.GetHashedValue();
  // Replaces the change that visit has set, so the money has to be given here again.
  game.Change = [](ReadableGame& model) {
    giveMoney(model);
    GiveForumTiles(model, {EmeritusScipio, CorneliusScipio, ServiusMarcellus, GaiusMarcellus});
  };
  return game;
}

FishMarketWindow& open(engine::Node& view) {
  auto& window = *view.FindBelow<FishMarketWindow>(engine::Search::All);
  // Refresh comes first because it builds the row; without a row, RefreshPositions does nothing.
  window.Refresh();
  window.RefreshPositions(FishMarketVisit(GameOf(view), 0).FirstSpotOfTurn());
  window.Open(false);
  return window;
}

/// Chooses a counter, as a click does.
void choose(engine::Node& view, size_t index) {
  auto& window = open(view);
  // The index counts counters in the order shown, from 0, and not spots of the path. Switching the
  // counter on comes before the next two calls, which read the choice from the window.
  view.FindAllBelow<FishMarketCounterView>(engine::Search::All)[index]->SetOn(true);
  window.AnimateSelectedCrest();
  window.RefreshCoinsOnSlots(true);
}

/// Chooses a counter as soon as the game has opened the window, which it does after telling whose turn it is.
engine::Routine chooseInGame(engine::Node& scene) {
  const auto& window = *scene.FindBelow<FishMarketWindow>(engine::Search::All);
  const auto isOpen = engine::Until([&window] { return window.State() == ViewState::OPENED; });
  co_await isOpen;
  // Looked up only after the wait, since the counters don't exist until the window has built its
  // row.
  scene.FindAllBelow<FishMarketCounterView>(engine::Search::All)[6]->SetOn(true);
}

}  // namespace

void AddFishMarketSamples(Samples& samples) {
  samples.AddView(std::string(View), AddFishMarketWindow);
  using enum RuleVariantFishMarket;
  samples.Add(View, "On the coast, at the start", visit(EnabledCaostal, 0), [](engine::Node& view) { open(view); });
  samples.Add(View, "On the coast, a way round", visit(EnabledCaostal, 6), [](engine::Node& view) { choose(view, 8); });
  samples.Add(View, "In the mountains", visit(EnabledMountainside, 5), [](engine::Node& view) { choose(view, 5); });
  samples.Add(View, "Partners with forum tiles", visitOfPartners(), [](engine::Node& view) {
    // Set before the window is refreshed, so that the refresh already runs in this mode.
    GlobalPrefs_core::Instance().ColorblindModeOn.Set(true);
    choose(view, 5);
  });
  samples.Add("Scenes/Gameplay", "At the fish market", visit(EnabledCaostal, 4),
              [](engine::Node& scene) { scene.Find<ViewControllersManager>()->StartRoutine(chooseInGame(scene)); });
}

}  // namespace game
