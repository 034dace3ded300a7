/*
 * Builds the strip with the player's forum tiles and connects it to its
 * `ForumPanelViewController`. The strip holds a scrolled page with three rows: the tiles that can
 * be used now, the patricians and the citizens. The rows start empty and create their tiles
 * through a factory, which also passes clicks on to `SelectTile`. The strip and the group of
 * usable tiles start hidden.
 */
#include "engine/interface/FlowGroup.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/TilesDetailsPanel.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float PanelSpacing = 6;
constexpr float LabelHeight = 30;

/// Adds a row for tiles, which begins a new line where it is full.
engine::ItemList<ForumTileView> addRow(engine::Node& column, std::string name, ForumPanelViewController& panel) {
  engine::Node& row = look::AddLayer(column, std::move(name));
  row.Add<engine::FlowGroup>().SetSpacing(glm::vec2(PanelSpacing));
  // The list keeps this factory after the function has returned, so it holds a `Ref` to the row.
  // Tiles made later get the same click handler as the first.
  return engine::ItemList<ForumTileView>([&panel, row = engine::Ref(row)]() -> ForumTileView& {
    auto& tile = AddSmallForumTile(*row);
    panel.Listen(tile.OnForumTileClicked, [&panel](ForumTileView& view) { panel.SelectTile(view.ForumEntity()); });
    return tile;
  });
}

}  // namespace

void AddForumPanel(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Tiles, "ForumTiles");
  auto& panel = area.Add<ForumPanelViewController>();
  // The details leave room for the strip, where another tile can be chosen.
  panel.Details = AddTilesDetailsPanel(screen, engine::Rectangle::Of(area).SizeDelta().x);
  // The details were added to the screen after this area. Moving the area to the end keeps the
  // strip above them.
  area.SetLast();

  engine::Node& strip = look::AddColumn(area, "Strip");
  strip.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0});
  strip.SetActive(false);
  panel.Strip = strip;
  engine::Node& sheet = look::AddPanel(strip, "Sheet").GetNode();
  auto& margins = sheet.Add<engine::VerticalGroup>();
  margins.SetPadding({14, 14, 14, 16});
  margins.SetSpreads(engine::Horizontal, true);
  engine::Node& page = look::AddScrolledColumn(sheet, "Tiles");
  // This makes 18 between the groups, against 6 between the tiles of a row, so that the groups
  // stand apart.
  page.Find<engine::VerticalGroup>()->SetSpacing(3 * PanelSpacing);
  page.Add<SelectableComponentContainer>();

  // The label and the row of usable tiles share this container, so that both appear and vanish
  // together.
  engine::Node& playable = look::AddColumn(page, "Playable", PanelSpacing);
  auto& label = look::AddText(playable, "Label", "LKey_TilesThatCanBeUsed", look::SmallTextSize);
  look::FitText(label);
  look::SetSize(label.GetNode(), -1, LabelHeight);
  playable.SetActive(false);
  panel.TilesThatCanBeUsedContainer = playable;
  panel.TilesThatCanBeUsed = addRow(playable, "Tiles", panel);
  panel.PatriciusTiles = addRow(page, "Patricians", panel);
  panel.CitizensTiles = addRow(page, "Citizens", panel);
}

}  // namespace game
