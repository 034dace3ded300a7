#include "game/gameplay/forum/tiles/TilesDetailsPanel.h"

#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float TileScale = 1.5f;
constexpr float SheetWidth = 460;
constexpr float SheetHeight = 290;
constexpr float EffectSize = 32;

engine::Label& addLine(engine::Node& column, std::string name, float size, float height) {
  auto& text = look::AddText(column, std::move(name), "", size);
  look::FitText(text);
  look::SetSize(text.GetNode(), -1, height);
  return text;
}

/// Says whether the player keeps the tile, and when he may play it.
std::string describePlayability(const ForumTile& tile) {
  if (tile.ForumTileType == ForumTileType::Victoria) return Translate("LKey_Citizen");
  // Most citizens can be played at any time of the player's turn, the others only with their card.
  const bool waitsForCard =
      tile.ForumTilePlayability == ForumTilePlayability::Citizen && tile.PersonalityType != PersonalityType::NoType;
  return waitsForCard ? Translate("LKey_Citizen_WithCard")
                      : LocalizationHelper::GetForumTilePlayabilityDescription(tile.ForumTilePlayability);
}

}  // namespace

void TilesDetailsPanel::Setup(const ForumTile& tile) {
  Tile->Setup(tile);
  Description->SetText(DescribeForumTile(tile, GameRulesOf(*this)));
  Playability->SetText(describePlayability(tile));
  RelatedCard->SetText(LocalizationHelper::GetForumTileRelatedDescription(tile.PersonalityType));
}

void TilesDetailsPanel::Show() {
  Background->Show();
  GetNode().SetActive(true);
}

void TilesDetailsPanel::Hide() {
  Background->Hide();
  GetNode().SetActive(false);
}

TilesDetailsPanel& AddTilesDetailsPanel(engine::Node& screen, float freeWidth) {
  auto& background = AddOverlayBackground(screen, "ForumTileDetailsBackground");
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, "ForumTileDetails");
  auto& panel = area.Add<TilesDetailsPanel>();
  panel.Background = background;

  engine::Node& row = look::AddRow(area, "Row", 14, {.Right = freeWidth});
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  engine::Node& place = look::AddBox(row, "Place").GetNode();
  look::SetSize(place, ForumTileSize.x * TileScale, ForumTileSize.y * TileScale);
  panel.Tile = AddForumTile(place);
  panel.Tile->GetRectangle().SetLocalScale(glm::vec3(TileScale));
  panel.Tile->DisableAllRaycastTargets();

  engine::Node& sheet = look::AddPanel(row, "Sheet").GetNode();
  look::SetLargestSize(sheet, SheetWidth, SheetHeight);
  engine::Node& texts = look::AddColumn(sheet, "Texts", 8, {28, 28, 20, 22});
  auto& description = addLine(texts, "Description", EffectSize, 0);
  look::Stretch(description.GetNode(), engine::Vertical);
  panel.Description = description;
  panel.RelatedCard = addLine(texts, "RelatedCard", look::SmallTextSize, 28);
  panel.Playability = addLine(texts, "Playability", look::SmallTextSize, 56);
  area.SetActive(false);
  return panel;
}

}  // namespace game
