/*
 * Builds the windows of the forum tiles: the forum itself, the lists behind its two piles, and the
 * choice of starting tiles. Each function makes a `GameWindow`, adds the controller to the node of
 * its view, fills the content and stores the parts in the controller. The controllers don't look
 * for their parts, so a part that isn't assigned here stays unset. `AddForumTiles` puts all of it
 * on the screen, together with the panel.
 */
#include "engine/interface/GridGroup.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"
#include "game/gameplay/forum/tiles/ForumBankController.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/ForumPileWindows.h"
#include "game/gameplay/forum/tiles/SelectStartingForumTilesController.h"
#include "game/localization/Localize.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float Spacing = 8;
constexpr float TextHeight = 52;
/// The font size of the instruction. It isn't shared with the names of the piles, which have little room and may be
/// smaller.
constexpr float InstructionSize = 24;
constexpr float InstructionHeight = 56;
constexpr float StartingTextHeight = 84;
/// Free space for the outline of a chosen tile.
constexpr float Margin = 9;

/// Adds a text of several lines, which gets smaller if it doesn't fit.
engine::Label& addText(Node& column, std::string name, float height, float size = look::TextSize) {
  auto& text = look::AddText(column, std::move(name), "", size);
  text.Restyle([size](engine::TextStyle& style) {
    style.LargestSize = size;
    style.SmallestSize = 15;
  });
  look::SetSize(text.GetNode(), -1, height);
  return text;
}

// Adds one place of the forum. The button to reveal is a child of the tile's node, so it lies over
// the tile and moves with it. It stays hidden until the slot is set up as unrevealed.
ForumBankSlot& addSlot(Node& row) {
  Node& node = look::AddColumn(row, "Slot", 2);
  look::SetSize(node, ForumTileSize.x, ForumTileSize.y);
  auto& slot = node.Add<ForumBankSlot>();
  slot.Tile = AddForumTile(node);
  auto& reveal = look::AddButton(slot.Tile->GetNode(), "Reveal", "LKey_Reveal");
  reveal.GetRectangle().SetSizeDelta({ForumTileSize.x - 16, look::ControlHeight});
  reveal.GetNode().SetActive(false);
  slot.Reveal = reveal;
  return slot;
}

// Adds a window that lists the tiles of a pile, with a heading and a grid for each kind. `Window`
// must derive from `ForumPileWindow`, whose method handles the clicks. The grids start empty and
// are filled through the factories in `Groups`.
template <typename Window>
Window& addPileWindow(Node& screen, std::string name, std::string_view titleKey,
                      const std::vector<ForumTilePlayability>& kinds) {
  GameWindow frame(screen, std::move(name), titleKey, {1000, 760});
  auto& window = frame.View.GetNode().Add<Window>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Forum Cards List";
  Node& column = look::AddColumn(*frame.Content, "Column", 8);
  Node& opening = look::AddLayer(column, "Tiles");
  // The list takes the height that the description below it leaves, and scrolls if it needs more.
  look::Stretch(opening, engine::Vertical);
  Node& page = look::AddScrolledPage(opening, "Page");
  for (const auto kind : kinds) {
    Node& group = look::AddColumn(page, "Group", 6);
    // Any kind other than `Citizen` gets the heading of the patricians, so a further kind would
    // need a case of its own.
    addText(group, "Heading", 36, look::SmallTextSize)
        .GetNode()
        .template Add<Localize>()
        .SetKey(kind == ForumTilePlayability::Citizen ? "LKey_Citizen_desc_0" : "LKey_Patrician_desc_0");
    Node& grid = look::AddLayer(group, "Grid");
    auto& cells = grid.Add<engine::GridGroup>();
    cells.SetCellSize(ForumTileSize);
    cells.SetSpacing(glm::vec2(Spacing));
    cells.SetAlignment({0.5f, 1});
    // Each pass captures its own grid, so the tiles of a group end up under the right heading.
    window.Groups.push_back(
        {kind, group, engine::ItemList<ForumTileView>([&window, grid = engine::Ref(grid)]() -> ForumTileView& {
           auto& tile = AddForumTile(*grid);
           window.Listen(tile.OnForumTileClicked, &ForumPileWindow::SetForumTileInformationWindow);
           return tile;
         })});
  }
  window.SelectedTileDescription = addText(column, "Description", TextHeight);
  return window;
}

}  // namespace

void AddForumBank(Node& screen) {
  GameWindow frame(screen, "Forum", "LKey_ForumTiles", {1040, 438});
  auto& window = frame.View.GetNode().Add<ForumBankController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Acquistion Subcategory";
  Node& column = look::AddColumn(*frame.Content, "Column");
  Node& places = look::AddLayer(column, "Places");
  // The scrolled row would cut off the outline of a chosen tile. It is therefore 18 higher than a
  // tile, and its padding puts 9 on every side.
  look::SetSize(places, -1, ForumTileSize.y + 2 * Margin);
  Node& row = look::AddScrolledRow(places, "Row", Spacing);
  row.Find<engine::HorizontalGroup>()->SetPadding({Margin, Margin, Margin, Margin});
  // The order matters: the controller takes the index in `Slots` as the place in the forum, which
  // decides the price.
  for (int i = 0; i < ForumTilesSystem::RevealedCount; ++i) window.Slots.emplace_back(addSlot(row));
  // This takes the first slot, so `RevealedCount` must be at least 1.
  window.DefaultSelectable = window.Slots.front()->Tile->Selectable;
  window.DrawPile = AddForumPileButton(row, "Draw Pile", "LKey_Draw Pile");
  window.Discard = AddForumPileButton(row, "Discard", "LKey_Discard Pile");
  window.TileDescription = addText(column, "Description", TextHeight);
  window.Instruction = addText(column, "Instruction", InstructionHeight, InstructionSize);
  // The pile windows are separate windows of the screen. The forum keeps references, because a
  // click on a pile asks its window to open. Draw piles can hold both kinds, while the discard
  // lists citizens only.
  window.DrawPileWindow = addPileWindow<ForumDrawpileViewController>(
      screen, "Forum Draw Pile", "LKey_Draw Pile", {ForumTilePlayability::Citizen, ForumTilePlayability::Patrician});
  window.DiscardWindow = addPileWindow<ForumDiscardViewController>(screen, "Forum Discard", "LKey_Discard Pile",
                                                                   {ForumTilePlayability::Citizen});
}

// Adds the window for the starting tiles. Its slots are plain tiles, since nothing has to be
// revealed here.
void AddStartingForumTiles(Node& screen) {
  GameWindow frame(screen, "Starting Forum Tiles", "LKey_ForumTiles", {840, 400});
  auto& window = frame.View.GetNode().Add<SelectStartingForumTilesController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Acquistion Subcategory";
  Node& column = look::AddColumn(*frame.Content, "Column", Spacing);
  Node& row = look::AddRow(column, "Tiles", 4 * Spacing);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  look::Stretch(row, engine::Vertical);
  for (int i = 0; i < 2; ++i) window.Slots.emplace_back(AddForumTile(row));
  window.Description = addText(column, "Description", StartingTextHeight);
  window.DefaultSelectable = window.Slots.front()->Selectable;
}

void AddForumTiles(Node& screen) {
  // The panel moves itself to the end of the screen while it is built. It comes first, so that the
  // windows still lie above it.
  AddForumPanel(screen);
  AddForumBank(screen);
  AddStartingForumTiles(screen);
}

}  // namespace game
