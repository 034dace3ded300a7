#include "game/gameplay/forum/fishmarket/FishMarketSamples.h"

#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view View = "Game/Fish market";

SampleGame visit(RuleVariantFishMarket market, int32_t round) {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  rules.ruleVariantFishMarket = market;
  return {.Expects = engine::ComponentTypes::Of<MoveTokenOnFishMarketE>(),
          .Round = round,
          .Seats = 4,
          .Rules = rules.GetHashedValue()};
}

FishMarketWindow& open(engine::Node& view) {
  auto& window = *view.FindBelow<FishMarketWindow>(engine::Search::All);
  window.Refresh(false);
  window.Open(false);
  return window;
}

/// As a player who has just clicked on a stall.
void choose(engine::Node& view, size_t index) {
  auto& window = open(view);
  view.FindAllBelow<FishMarketCounterView>(engine::Search::All)[index]->SetOn(true);
  window.AnimateSelectedCrest();
  window.RefreshCoinsOnSlots(true);
}

}  // namespace

void AddFishMarketSamples(Samples& samples) {
  samples.AddView(std::string(View), AddFishMarketWindow);
  using enum RuleVariantFishMarket;
  samples.Add(View, "On the coast, at the start", visit(EnabledCaostal, 0), [](engine::Node& view) { open(view); });
  samples.Add(View, "On the coast, a way round", visit(EnabledCaostal, 6), [](engine::Node& view) { choose(view, 8); });
  samples.Add(View, "In the mountains", visit(EnabledMountainside, 5), [](engine::Node& view) { choose(view, 5); });
}

}  // namespace game
