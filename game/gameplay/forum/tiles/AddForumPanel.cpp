#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/TilesDetailsPanel.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Spacing = 6;

engine::Node& addColumn(engine::Node& page, std::string name) {
  engine::Node& column = look::AddColumn(page, std::move(name), Spacing);
  column.Find<engine::VerticalGroup>()->SetSpreads(engine::Horizontal, false);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 1});
  return column;
}

}  // namespace

void AddForumPanel(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Tiles, "ForumTiles");
  engine::Node& page = look::AddScrolledPage(area, "Tiles");
  page.Find<engine::VerticalGroup>()->SetSpacing(2 * Spacing);
  page.Add<SelectableComponentContainer>();
  auto& attention = look::AddPicture(page, "Attention", "button_glow");
  attention.SetTakesHits(false);
  attention.SetKeepsAspect(false);
  attention.GetRectangle().Stretch();
  attention.SetAlpha(0);
  attention.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& panel = area.Add<ForumPanelViewController>();
  panel.Attention = attention;
  engine::Node& playable = addColumn(page, "Playable");
  playable.Find<engine::VerticalGroup>()->SetPadding({4, 4, Spacing, Spacing});
  auto& ground = playable.Add<engine::PictureView>();
  ground.SetPicture("panel");
  ground.SetBorderScale(0.5f);
  playable.SetActive(false);
  panel.TilesThatCanBeUsedContainer = playable;
  engine::Node& others = addColumn(page, "Others");
  const auto listOf = [&panel](engine::Node& column) {
    return engine::ItemList<ForumTileView>([&panel, column = engine::Ref(column)]() -> ForumTileView& {
      auto& tile = AddSmallForumTile(*column);
      panel.Listen(tile.OnForumTileClicked, [&panel](ForumTileView& view) { panel.SelectTile(view.ForumEntity()); });
      return tile;
    });
  };
  panel.TilesThatCanBeUsed = listOf(playable);
  panel.OtherTiles = listOf(others);
  panel.Details = AddTilesDetailsPanel(screen);
  AddGamepadSign(area, "XboxOne_Y", {0, 1});
}

}  // namespace game
