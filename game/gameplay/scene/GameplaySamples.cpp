#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/rules/model/Expected.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddGameplaySamples(Samples& samples) {
  samples.Add("Scenes/Gameplay", "A player's turn",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4},
              [](engine::Node& scene) { scene.FindBelow<PaintedBoard>()->Finish(); });
}

}  // namespace game
