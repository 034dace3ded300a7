#include "game/gameplay/forum/tiles/TileHelpNote.h"

#include <fmt/format.h>

#include "engine/interface/Canvas.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/tooltips/TextTooltip.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr float Width = 400;

}  // namespace

std::string TileHelpNote::TextFor(const ForumTile& tile, const RulesDataContainer& rules) {
  const std::string thanks = FillText(LanguageManager::GetLocalized("LKey_ForumCard_AnimationPopup_Used"),
                                      {LocalizationHelper::GetLocalizedForumTileName(tile.ForumTileType)});
  return fmt::format("<b>{}</b>\n{}", thanks, DescribeForumTile(tile, rules, "\n"));
}

void TileHelpNote::build(engine::Node& node) {
  auto& note = node.Add<TileHelpNote>();
  AddTooltipSheet(node).SetMaxSize(engine::Horizontal, Width);
  note.label = look::AddText(node, "Text", "", look::SmallTextSize);
}

void TileHelpNote::Show(const std::string& text, const ForumTileView& tile) {
  label->SetText(text);
  const auto& place = tile.GetRectangle();
  const glm::vec2 leftSide{place.LocalRect().Min.x, place.LocalRect().Center().y};
  const auto& canvas = *tile.GetNode().FindAbove<engine::Canvas>();
  TooltipBase::Show(canvas.ToScreen(place.PointToWorld({leftSide, 0})), {1, 0.5f}, tile.GetNode(), 0);
}

}  // namespace game
