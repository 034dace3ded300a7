/*
 * Builds a label stretched over its parent whose font may shrink to 40 percent of `size`, so that
 * 20 goes down to 8.
 */
#include "game/gameplay/forum/fishmarket/MarketText.h"

#include "game/windows/look/Look.h"

namespace game {

engine::Label& AddMarketText(engine::Node& parent, std::string name, float size, const glm::vec4& margins) {
  auto& text = look::AddText(parent, std::move(name), {}, size);
  text.GetRectangle().Stretch(margins);
  text.Restyle([&](engine::TextStyle& style) {
    style.LargestSize = size;
    style.SmallestSize = size * 0.4f;
  });
  return text;
}

}  // namespace game
