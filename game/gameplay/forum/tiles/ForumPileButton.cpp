#include "game/gameplay/forum/tiles/ForumPileButton.h"

#include "engine/interface/LineGroup.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Width = 118;
/// How far each tile of the pile protrudes behind the one above it.
constexpr float TileShift = 2;
/// How many tiles are drawn below the top one at most.
constexpr int MostTilesBelow = 2;
constexpr float LineHeight = 28;

}  // namespace

void ForumPileButton::Show(size_t count, Entity top) {
  Count->SetText(std::to_string(count));
  Button->SetInteractable(count > 0);
  for (size_t i = 0; i < Below.size(); ++i) Below[i]->SetActive(i + 1 < count);
  if (count == 0) return Top->SetupAsEmpty();
  if (top) {
    Top->Setup(top);
  } else {
    Top->SetupAsUnrevealed();
  }
}

ForumPileButton& AddForumPileButton(engine::Node& row, std::string name, std::string_view key) {
  engine::Node& node = look::AddBox(row, std::move(name)).GetNode();
  look::SetSize(node, Width, SmallForumTileSize + 2 * TileShift + 3 * LineHeight);
  node.Add<engine::Graphic>();
  auto& pile = node.Add<ForumPileButton>();
  pile.Button = node.Add<engine::Button>();
  pile.Button->SetTransition(engine::Control::Transition::None);
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(*pile.Button);

  engine::Node& column = look::AddColumn(node, "Column");
  column.Find<engine::VerticalGroup>()->SetSpreads(engine::Horizontal, false);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  engine::Node& stack = look::AddBox(column, "Stack").GetNode();
  look::SetSize(stack, SmallForumTileSize, SmallForumTileSize + 2 * TileShift);
  for (int i = MostTilesBelow; i > 0; --i) {
    auto& tile = look::AddPicture(stack, "Below", "tile_back");
    tile.SetTakesHits(false);
    tile.GetRectangle().SetSizeDelta(glm::vec2(SmallForumTileSize));
    tile.GetRectangle().SetAnchoredPosition(glm::vec2(static_cast<float>(i) * TileShift));
    tile.SetColor(glm::vec4(glm::vec3(1 - 0.15f * static_cast<float>(i)), 1));
    pile.Below.insert(pile.Below.begin(), tile.GetNode());
  }
  pile.Top = AddSmallForumTile(stack);
  pile.Top->DisableAllRaycastTargets();
  const auto addText = [&](std::string part, std::string_view textKey, int lines) -> engine::Label& {
    auto& text = look::AddText(column, std::move(part), textKey, look::SmallTextSize);
    text.Restyle([](engine::TextStyle& style) {
      style.LargestSize = look::SmallTextSize;
      style.SmallestSize = 14;
      style.Alignment = engine::TextAlignment::UpperCenter;
    });
    look::SetSize(text.GetNode(), Width, static_cast<float>(lines) * LineHeight);
    return text;
  };
  pile.Count = addText("Count", "", 1);
  pile.Count->Restyle([](engine::TextStyle& style) { style.Bold = true; });
  // The name is below the number, so that the numbers of all piles are aligned, however long the names are.
  addText("Name", key, 2);
  return pile;
}

}  // namespace game
