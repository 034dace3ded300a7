#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/log/AddLog.h"
#include "game/gameplay/log/LogsPanelController.h"
#include "game/rules/model/Expected.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddLogSamples(Samples& samples) {
  samples.AddView("Game/Log", [](engine::Node& screen) {
    AddLogsPanel(AddScreenArea(screen, ScreenArea::LeftPanel, "LeftPanel"));
  });
  samples.Add("Game/Log", "A long game", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Seats = 5});
}

}  // namespace game
