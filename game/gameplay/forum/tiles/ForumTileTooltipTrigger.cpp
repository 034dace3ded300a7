#include "game/gameplay/forum/tiles/ForumTileTooltipTrigger.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/windows/controls/tooltips/TextTooltip.h"

namespace game {

bool ForumTileTooltipTrigger::Show() {
  if (tile.ForumTileType == ForumTileType::NoType) return false;
  auto* windows = GetNode().FindAbove<ViewControllersManager>();
  const ViewController* const wanted = windows ? windows->GetViewControllerThatShouldBeActiveNow() : nullptr;
  if (wanted && wanted->State() == ViewState::OPENED) return false;
  const auto [position, pivot] = getPositionParameters();
  TextTooltip::Instance().Show(
      fmt::format("<b>{}</b>\n{}", LocalizationHelper::GetLocalizedForumTileName(tile.ForumTileType),
                  DescribeForumTile(tile, GameRulesOf(*this), "\n")),
      true, position, pivot, GetNode());
  return true;
}

}  // namespace game
