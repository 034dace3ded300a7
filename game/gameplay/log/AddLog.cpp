#include "game/gameplay/log/AddLog.h"

#include "game/gameplay/log/LogsPanelController.h"
#include "game/gameplay/log/TurnTeller.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"

namespace game {

void AddLog(engine::Node& screen) {
  screen.Add<TurnTeller>();
  AddLogsPanel(screen.FindBelow<TopLeftPanelController>(engine::Search::All)->AddPage(LeftPage::Log));
}

}  // namespace game
