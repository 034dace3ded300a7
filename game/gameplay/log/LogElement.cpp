#include "game/gameplay/log/LogElement.h"

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float HeadHeight = 32;
constexpr float TextSize = 19;

}  // namespace

void LogElement::Initialize(const ReadableGame& model, int32_t playerId, const std::vector<LogRow>& rows) {
  scoring::ShowPlayer(Player, model, playerId);
  for (const LogRow& row : rows) {
    auto& text = look::AddText(GetNode(), "Row", "", TextSize);
    text.Restyle([](engine::TextStyle& style) {
      style.Alignment = engine::TextAlignment::MiddleLeft;
      style.HasEvenLines = true;
    });
    text.ForbidIconAtStartOfLine(true);
    text.SetText(row.Text);
    text.SetTakesHits(true);
    auto& button = text.GetNode().Add<engine::Button>();
    button.SetTarget(text);
    look::MakeSelectable(button);
    Listen(button.Clicked, [this, row] { OnLinkClicked(row); });
  }
}

LogElement& AddLogElement(Node& container) {
  Node& column = look::AddColumn(container, "Turn", 6, {10, 10, 8, 10});
  column.Add<engine::PictureView>().SetColor(ColorExtender::ModifyAlpha(look::Parchment, 0.7f));
  auto& element = column.Add<LogElement>();
  Node& head = look::AddRow(column, "Head", 6);
  look::SetSize(head, -1, HeadHeight);
  AddPlayerName(head, element.Player, HeadHeight, look::SmallTextSize);
  return element;
}

}  // namespace game
