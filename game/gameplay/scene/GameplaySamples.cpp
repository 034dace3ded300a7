#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddGameplaySamples(Samples& samples) {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal;
  samples.Add("Scenes/Gameplay", "At the fish market",
              {.Expects = engine::ComponentTypes::Of<MoveTokenOnFishMarketE>(),
               .Round = 3,
               .When =
                   [](const GameModel& game) {
                     const auto& storehouses = game.GetSystem<StorehouseSystem>();
                     return storehouses.GetGoodCount(storehouses.GetStorehouseEntityWithPlayerID(0), GoodType::FISH) >
                            1;
                   },
               .Seats = 4,
               .Rules = rules.GetHashedValue()},
              [](engine::Node& scene) { scene.FindBelow<PaintedBoard>()->Finish(); });
  samples.Add("Scenes/Gameplay", "A player's turn",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4},
              [](engine::Node& scene) { scene.FindBelow<PaintedBoard>()->Finish(); });
  samples.Add("Scenes/Gameplay", "The end", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Seats = 4},
              [](engine::Node& scene) { scene.FindBelow<PaintedBoard>()->Finish(); });
}

}  // namespace game
