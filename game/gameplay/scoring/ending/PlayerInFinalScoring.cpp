/*
 * Builds one column of the final table as a stack of lines: the players' heads, the total, the own
 * points of team members, and the bonuses. Apart from the total, which is a single number for the
 * side, a line holds one cell per player in the order of side.Players, so that a player's numbers
 * stand under his head. The place of the side selects the colours, the size of the heads, the
 * laurels and the frame. Everything is set once from the model and the scores; nothing here
 * updates the column later.
 */
#include "game/gameplay/scoring/ending/PlayerInFinalScoring.h"

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/gameplay/scoring/ending/LaurelView.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Frame.h"
#include "game/windows/look/Sign.h"

namespace game {

using engine::Node;

namespace {

constexpr float IconSize = 74;
constexpr float WreathReach = 20;
constexpr float IconRise = 22;
constexpr float CaptionHeight = 36;
constexpr float TypeSize = 30;
constexpr float BackgroundAlpha = 0.28f;
constexpr float WinnersBackgroundAlpha = 0.6f;
/// Colours for the places 1, 2, 3, and all others.
constexpr glm::vec4 Colors[] = {
    ColorExtender::FromBytes(255, 225, 151),
    ColorExtender::FromBytes(191, 190, 190),
    ColorExtender::FromBytes(183, 109, 58),
    ColorExtender::FromBytes(203, 178, 138),
};
/// Scales of the column's head for the places 1, 2, 3, and all others.
constexpr float HeadScales[] = {1, 0.84f, 0.84f, 0.7f};

template <typename T, size_t N>
const T& valueFor(int32_t place, const T (&values)[N]) {
  // Place 1 takes the first value, and places beyond the array share the last: with four values,
  // place 6 gives min(6, 4) - 1 = 3. Places must start at 1, since 0 would wrap around to a huge
  // index.
  return values[std::min(static_cast<size_t>(place), N) - 1];
}

Node& addLine(Node& column, std::string name, float height) {
  Node& line = look::AddRow(column, std::move(name));
  look::SetSize(line, -1, height);
  line.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  line.Find<engine::HorizontalGroup>()->SetSpreads(engine::Horizontal, true);
  return line;
}

void addNumber(Node& line, int32_t number, float size) {
  auto& text = look::AddText(line, "Number", "", size);
  text.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  look::SetSize(text.GetNode(), 0, -1);
  // A number of 0 or less leaves the label empty, but the label still takes its cell, so the
  // numbers of the other players stay below their heads.
  if (number > 0) text.SetText(std::to_string(number));
}

void addHead(Node& line, const ReadableGame& model, int32_t playerId, int32_t place) {
  Node& head = look::AddBox(line, "Player").GetNode();
  look::SetSize(head, 0, FinalLines.Head);

  PlayerNameView view;
  auto& icon = look::AddBox(head, "Icon", glm::vec2(IconSize));
  icon.SetAnchoredPosition({0, IconRise});
  icon.SetLocalScale(glm::vec3(valueFor(place, HeadScales)));
  if (place <= scoring::PlacesWithLaurels) {
    // The wreath reaches 20 units beyond the icon on each side: 74 + 2 * 20 = 114. As a child of
    // the icon it also shares the scale for the place.
    auto& laurel = AddLaurel(icon.GetNode(), IconSize + 2 * WreathReach);
    laurel.SetPlace(place);
    laurel.Sway(0, static_cast<float>(place) / scoring::PlacesWithLaurels);
  }
  view.PlayerIconFill = panels::AddLayer(icon.GetNode(), "Fill", "ic_player_1_fill");
  view.PlayerIconStroke = panels::AddLayer(icon.GetNode(), "Stroke", "ic_player_1_stroke");
  auto& type = look::AddSign(icon.GetNode(), "Type", "ic_player", TypeSize);
  type.GetRectangle().SetAnchors({1, 0}, {1, 0});
  type.GetRectangle().SetSizeDelta(glm::vec2(TypeSize));
  type.GetRectangle().SetAnchoredPosition({0, 0});
  panels::ShowPicture(type,
                      SpritesManager::GetSpriteForPlayerType(model.GetSystem<PlayersSystem>().GetPlayerType(playerId)));

  auto& name = look::AddText(head, "Name");
  name.GetRectangle().SetAnchors({0, 0}, {1, 0});
  name.GetRectangle().SetPivot({0.5f, 0});
  name.GetRectangle().SetSizeDelta({-8, CaptionHeight});
  name.GetRectangle().SetAnchoredPosition({0, 4});
  name.Restyle([](engine::TextStyle& style) {
    // Long names shrink to 60 percent of the normal size before they are cut with an ellipsis.
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
    style.Overflow = engine::TextOverflow::Ellipsis;
  });
  view.Name = name;
  scoring::ShowPlayer(view, model, playerId);
}

}  // namespace

void AddPlayerInFinalScoring(Node& columns, const ReadableGame& model, const ScoredSide& side,
                             const std::vector<ScoringType>& bonuses) {
  Node& column = look::AddColumn(columns, "Side", FinalLines.Spacing);
  look::SetSize(column, 0, -1);
  look::Stretch(column, engine::Horizontal);
  const auto color = valueFor(side.Place, Colors);
  auto& background =
      look::AddSurface(column, "Background",
                       ColorExtender::ModifyAlpha(color, side.Place == 1 ? WinnersBackgroundAlpha : BackgroundAlpha));
  // Belongs to the column as a whole, so the layout must not give it a line of its own.
  background.GetNode().Add<engine::LayoutElement>().SetIgnored(true);

  Node& heads = addLine(column, "Heads", FinalLines.Head);
  for (const auto& player : side.Players) addHead(heads, model, player.PlayerID, side.Place);

  Node& total = addLine(column, "Total", FinalLines.Total);
  auto& bar = look::AddSurface(total, "Bar", color);
  bar.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  addNumber(total, side.Points, look::TitleSize);

  const auto addPoints = [&](std::string name, auto&& pointsOf) {
    Node& line = addLine(column, std::move(name), FinalLines.Line);
    for (const auto& player : side.Players) addNumber(line, pointsOf(player), look::TextSize);
  };
  const auto from = [](ScoringType source) {
    return [source](const PlayerScoringData& player) { return PointsOf(player, source); };
  };
  // Only teams get this line, which gives each member a number of his own below the common total.
  if (side.Players.size() > 1) addPoints("Own", from(ScoringType::Summary));
  // A bonus that gave nothing still gets its line, so columns built with the same bonuses show
  // them in the same order.
  for (const ScoringType bonus : bonuses) addPoints("Bonus", from(bonus));
  if (side.Place == 1) look::AddFrame(column);
}

}  // namespace game
