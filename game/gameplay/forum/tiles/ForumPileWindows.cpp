#include "game/gameplay/forum/tiles/ForumPileWindows.h"

#include <algorithm>

#include "game/foundation/EnumNames.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/FillText.h"

namespace game {

bool IsForumOpen(const ReadableGame& model) {
  return model.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<TriggerForumTileSetupE>(-1).empty();
}

std::vector<Entity> PlayedCitizens(const ReadableGame& model) {
  if (!IsForumOpen(model)) return {};
  auto played = model.ForumTilesSystem()->GetForumTilesInDiscard();
  std::erase_if(played, [&](Entity tile) {
    return model.GetComponentData<ForumTile>(tile).ForumTilePlayability != ForumTilePlayability::Citizen;
  });
  return played;
}

void ForumPileWindow::Open(bool animating) {
  selected = {};
  Refresh();
  ViewController::Open(animating);
}

void ForumPileWindow::Refresh() {
  const auto& model = GameOf(*this);
  if (!model.ForumTilesSystem()) return;
  const auto pile = tiles(model);
  for (auto& group : Groups) {
    auto kind = pile;
    std::erase_if(kind, [&](Entity tile) {
      return model.GetComponentData<ForumTile>(tile).ForumTilePlayability != group.Playability;
    });
    group.Whole->SetActive(!kind.empty());
    group.Tiles.Show(kind, [](ForumTileView& view, Entity tile) { view.Setup(tile); });
  }
  if (!std::ranges::count(pile, selected)) selected = {};
  const auto first = std::ranges::find_if(Groups, [](const Group& group) { return group.Tiles.Size() > 0; });
  if (first != Groups.end()) DefaultSelectable = first->Tiles[0].Selectable;
  showSelection();
}

void ForumPileWindow::SetForumTileInformationWindow(ForumTileView& tile) {
  selected = tile.ForumEntity();
  showSelection();
}

void ForumPileWindow::showSelection() {
  for (const auto& group : Groups) {
    for (const auto& tile : group.Tiles.Shown()) tile->SetSelected(tile->ForumEntity() == selected);
  }
  const auto tile = selected ? GameOf(*this).GetComponentData<ForumTile>(selected) : ForumTile();
  SelectedTileDescription->SetText(selected ? DescribeForumTile(tile, GameRulesOf(*this))
                                            : Translate("LKey_SelectTileForMoreInfo"));
}

std::vector<Entity> ForumDrawpileViewController::tiles(const ReadableGame& model) const {
  auto pile = model.ForumTilesSystem()->GetForumTilesInDeck();
  std::ranges::stable_sort(pile, std::greater(), [&](Entity tile) {
    return NameOf(model.GetComponentData<ForumTile>(tile).PersonalityType);
  });
  return pile;
}

std::vector<Entity> ForumDiscardViewController::tiles(const ReadableGame& model) const {
  return PlayedCitizens(model);
}

}  // namespace game
