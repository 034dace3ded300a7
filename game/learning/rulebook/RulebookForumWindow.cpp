#include "game/learning/rulebook/RulebookForumWindow.h"

#include <algorithm>

#include "game/rules/forum/ForumTileTable.h"

namespace game {

namespace {

constexpr float SelectedScale = 1.1f;

}  // namespace

void RulebookForumWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  const auto add = [this](const ForumTile& tile) {
    auto& view = AddForumTile(*Tiles);
    view.Setup(tile);
    Listen(view.OnForumTileClicked, &RulebookForumWindow::showTile);
  };
  std::ranges::for_each(BaseForumTiles, add);
  std::ranges::for_each(ExtraForumTiles, add);
}

void RulebookForumWindow::showTile(ForumTileView& tile) {
  if (currentSelectedForum) currentSelectedForum->GetTransform().SetLocalScale(glm::vec3(1));
  currentSelectedForum = tile;
  tile.GetTransform().SetLocalScale(glm::vec3(SelectedScale));
  SelectedForumDescriptionText->SetText(DescribeForumTile(tile.Tile()));
}

}  // namespace game
