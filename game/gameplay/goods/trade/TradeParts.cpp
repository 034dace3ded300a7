#include "game/gameplay/goods/trade/TradeParts.h"

#include "engine/interface/LineGroup.h"
#include "game/windows/look/Controls.h"

namespace game::trade {

TextWithIcon& AddLine(engine::Node& column, std::string name) {
  auto& line = look::AddText(column, std::move(name));
  line.Restyle([](engine::TextStyle& style) {
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
  look::SetSize(line.GetNode(), -1, LineHeight);
  return line;
}

engine::Node& AddMiddleRow(engine::Node& column, std::string name, float spacing, float height) {
  engine::Node& row = look::AddRow(column, std::move(name), spacing);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  look::SetSize(row, -1, height);
  return row;
}

}  // namespace game::trade
