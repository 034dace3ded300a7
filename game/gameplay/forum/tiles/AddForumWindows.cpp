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
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float Spacing = 12;
constexpr float PriceHeight = 30;
constexpr float TextHeight = 58;

/// Several lines, smaller where they do not fit.
engine::Label& addText(Node& column, std::string name, float height, float size = look::TextSize) {
  auto& text = look::AddText(column, std::move(name), "", size);
  text.Restyle([size](engine::TextStyle& style) {
    style.LargestSize = size;
    style.SmallestSize = 15;
  });
  look::SetSize(text.GetNode(), -1, height);
  return text;
}

Node& addCenteredRow(Node& column, std::string name, float height) {
  Node& row = look::AddRow(column, std::move(name), Spacing);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  look::SetSize(row, -1, height);
  return row;
}

ForumBankSlot& addSlot(Node& row) {
  Node& node = look::AddColumn(row, "Slot", 2);
  look::SetSize(node, ForumTileSize.x, ForumTileSize.y + PriceHeight);
  auto& slot = node.Add<ForumBankSlot>();
  slot.Tile = AddForumTile(node);
  auto& reveal = look::AddButton(slot.Tile->GetNode(), "Reveal", "LKey_Reveal");
  reveal.GetRectangle().SetSizeDelta({ForumTileSize.x - 16, look::ControlHeight});
  reveal.GetNode().SetActive(false);
  slot.Reveal = reveal;
  slot.Text = addText(node, "Price", PriceHeight, look::SmallTextSize);
  return slot;
}

template <typename Window>
Window& addPileWindow(Node& screen, std::string name, std::string_view titleKey,
                      const std::vector<ForumTilePlayability>& kinds) {
  GameWindow frame(screen, std::move(name), titleKey, {1000, 760});
  auto& window = frame.View.GetNode().Add<Window>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Forum Cards List";
  Node& column = look::AddColumn(*frame.Content, "Column", 8);
  Node& opening = look::AddLayer(column, "Tiles");
  look::Stretch(opening, engine::Vertical);
  Node& page = look::AddScrolledPage(opening, "Page");
  page.Add<SelectableComponentContainer>();
  for (const auto kind : kinds) {
    Node& group = look::AddColumn(page, "Group", 6);
    addText(group, "Heading", 36, look::SmallTextSize)
        .GetNode()
        .template Add<Localize>()
        .SetKey(kind == ForumTilePlayability::Citizen ? "LKey_Citizen_desc_0" : "LKey_Patrician_desc_0");
    Node& grid = look::AddLayer(group, "Grid");
    auto& cells = grid.Add<engine::GridGroup>();
    cells.SetCellSize(ForumTileSize);
    cells.SetSpacing(glm::vec2(Spacing));
    cells.SetAlignment({0.5f, 1});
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
  GameWindow frame(screen, "Forum", "LKey_ForumTiles", {1040, 450});
  auto& window = frame.View.GetNode().Add<ForumBankController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Acquistion Subcategory";
  Node& column = look::AddColumn(*frame.Content, "Column", 4);
  Node& row = addCenteredRow(column, "Places", ForumTileSize.y + PriceHeight);
  for (int i = 0; i < ForumTilesSystem::RevealedCount; ++i) window.Slots.emplace_back(addSlot(row));
  column.Add<SelectableComponentContainer>();
  window.DefaultSelectable = window.Slots.front()->Tile->Selectable;
  window.DrawPile = AddForumPileButton(row, "Draw Pile", "LKey_Draw Pile");
  window.Discard = AddForumPileButton(row, "Discard", "LKey_Discard Pile");
  window.TileDescription = addText(column, "Description", TextHeight);
  window.Instruction = addText(column, "Instruction", 34, look::SmallTextSize);
  window.DrawPileWindow = addPileWindow<ForumDrawpileViewController>(
      screen, "Forum Draw Pile", "LKey_Draw Pile", {ForumTilePlayability::Citizen, ForumTilePlayability::Patrician});
  window.DiscardWindow = addPileWindow<ForumDiscardViewController>(screen, "Forum Discard", "LKey_Discard Pile",
                                                                   {ForumTilePlayability::Citizen});
}

void AddStartingForumTiles(Node& screen) {
  GameWindow frame(screen, "Starting Forum Tiles", "LKey_ForumTiles", {960, 394});
  auto& window = frame.View.GetNode().Add<SelectStartingForumTilesController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_ForumTiles Acquistion Subcategory";
  Node& column = look::AddColumn(*frame.Content, "Column", 8);
  look::SetSize(look::AddText(column, "Task", "LKey_SelectOneTileToPlayWith").GetNode(), -1, 36);
  Node& row = addCenteredRow(column, "Tiles", ForumTileSize.y + 24);
  for (int i = 0; i < 2; ++i) {
    Node& place = look::AddRow(row, "Place", 2 * Spacing);
    look::Stretch(place, engine::Horizontal);
    auto& tile = AddForumTile(place);
    auto& text = addText(place, "Description", ForumTileSize.y, look::SmallTextSize);
    look::FitText(text);
    look::SetSize(text.GetNode(), 0, ForumTileSize.y);
    look::Stretch(text.GetNode(), engine::Horizontal);
    window.Slots.push_back({tile, text});
  }
  row.Add<SelectableComponentContainer>();
  window.DefaultSelectable = window.Slots.front().Tile->Selectable;
}

void AddForumTiles(Node& screen) {
  AddForumPanel(screen);
  AddForumBank(screen);
  AddStartingForumTiles(screen);
}

}  // namespace game
