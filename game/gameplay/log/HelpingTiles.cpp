#include "game/gameplay/log/HelpingTiles.h"

#include <algorithm>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/log/history/TurnReader.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void HelpingTiles::OnUpdate() {
  const auto& model = GameOf(*this);
  if (!model.ForumTilesSystem()) return;
  const int32_t actions = model.GetSystem<TimelineSystem>().GetDoneCount();
  if (std::exchange(knownActions, actions) != actions) tell(model);
}

void HelpingTiles::tell(const ReadableGame& model) {
  std::vector<ForumTileType> helpers;
  for (const LogRow& row : ReadLatestTurn(model)) {
    if (row.Helper != ForumTileType::NoType) helpers.push_back(row.Helper);
  }
  const auto before = std::exchange(known, helpers).value_or(helpers);
  std::erase_if(helpers, [&](ForumTileType tile) {
    return std::ranges::count(before, tile) >= std::ranges::count(*known, tile);
  });
  if (!helpers.empty()) GetNode().FindAbove<ViewControllersManager>()->ForumPanelViewController().ShowHelp(helpers);
}

}  // namespace game
