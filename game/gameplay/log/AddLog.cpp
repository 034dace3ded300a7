#include "game/gameplay/log/AddLog.h"

#include "game/gameplay/log/LogsPanelController.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"

namespace game {

void AddLog(engine::Node& screen) {
  AddLogsPanel(screen.FindBelow<TopLeftPanelController>(engine::Search::All)->AddPage(LeftPage::Log));
}

}  // namespace game
