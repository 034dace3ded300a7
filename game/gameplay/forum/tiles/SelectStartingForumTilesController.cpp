#include "game/gameplay/forum/tiles/SelectStartingForumTilesController.h"

#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/FillText.h"

namespace game {

void SelectStartingForumTilesController::OnCreated() {
  ISelectStartingForumTilesController::OnCreated();
  for (const auto& slot : Slots) {
    Listen(slot->OnForumTileClicked, [this](ForumTileView& tile) {
      select(tile.IsSelected() ? Entity() : tile.ForumEntity());
      OnForumTileSelected(selected);
    });
  }
}

ActionStatus SelectStartingForumTilesController::SetupSelectableForumTiles(const std::vector<ForumTileType>& tiles) {
  const auto& model = GameOf(*this);
  if (!model.ForumTilesSystem() || tiles.size() != Slots.size()) return ActionStatus::UnkownError;
  for (size_t i = 0; i < tiles.size(); ++i) {
    const Entity entity = model.ForumTilesSystem()->GetForumTileEntityWithType(tiles[i]);
    Slots[i]->Setup(entity);
  }
  select({});
  return ActionStatus::OK;
}

ForumTileType SelectStartingForumTilesController::CurrentSelectedTileType() const {
  return selected ? GameOf(*this).GetComponentData<ForumTile>(selected).ForumTileType : ForumTileType::NoType;
}

void SelectStartingForumTilesController::ChooseAgain(const UnconfirmedChoice& choice) {
  for (const auto& slot : Slots) {
    if (choice.Things != std::vector{slot->ForumEntity()}) continue;
    select(slot->ForumEntity());
    OnForumTileSelected(selected);
  }
}

void SelectStartingForumTilesController::select(Entity tile) {
  selected = tile;
  for (const auto& slot : Slots) slot->SetSelected(tile && slot->ForumEntity() == tile);
  Description->SetText(tile ? DescribeForumTile(GameOf(*this).GetComponentData<ForumTile>(tile), GameRulesOf(*this))
                            : Translate("LKey_SelectOneTileToPlayWith"));
}

}  // namespace game
