/*
 * Shows a view for each row of ForumTiles, and on a click enlarges the tile and describes it under
 * default rules.
 */
#include "game/learning/rulebook/RulebookForumWindow.h"

#include <algorithm>

#include "game/rules/forum/ForumTileTable.h"

namespace game {

namespace {

constexpr float SelectedTileScale = 1.1f;

}  // namespace

void RulebookForumWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  for (const ForumTileRow& row : ForumTiles) {
    auto& view = AddForumTile(*Tiles);
    view.Setup(row.Tile());
    Listen(view.OnForumTileClicked, &RulebookForumWindow::showTile);
  }
  // This needs at least one row in ForumTiles, since the first view found is used without a test
  // for null.
  DefaultSelectableComponent = Tiles->FindBelow<ForumTileView>(engine::Search::All)->Selectable;
}

void RulebookForumWindow::showTile(ForumTileView& tile) {
  if (currentSelectedForum) currentSelectedForum->GetTransform().SetLocalScale(glm::vec3(1));
  currentSelectedForum = tile;
  tile.GetTransform().SetLocalScale(glm::vec3(SelectedTileScale));
  SelectedForumDescriptionText->SetText(DescribeForumTile(tile.Tile(), RulesDataContainer()));
}

}  // namespace game
