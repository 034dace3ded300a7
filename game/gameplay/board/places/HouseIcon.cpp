#include "game/gameplay/board/places/HouseIcon.h"

#include "game/windows/look/Controls.h"

namespace game {

engine::Node& AddHouseIcon(engine::Node& parent, const glm::vec4& tint, float size) {
  engine::Node& house = look::AddBox(parent, "House", glm::vec2(size)).GetNode();
  look::SetSize(house, size, size);
  for (const auto& [picture, color] :
       {std::pair{"ic_action_build_bottom", glm::vec4(1)}, {"ic_action_build_top", tint}}) {
    auto& part = look::AddPicture(house, "Part", picture);
    part.SetTakesHits(false);
    part.SetColor(color);
    part.GetRectangle().Stretch();
  }
  return house;
}

}  // namespace game
