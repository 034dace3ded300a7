/*
 * Builds a house picture from two layers of equal size, an untinted base and a top in the owner's
 * tint, and puts the owner's symbol over them.
 */
#include "game/gameplay/board/places/HouseIcon.h"

#include "game/gameplay/board/places/PlayerSymbol.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/windows/look/Controls.h"

namespace game {

engine::Node& AddHouseIcon(engine::Node& parent, PlayerColor owner, bool isTeamPlay, float size) {
  engine::Node& house = look::AddBox(parent, "House", glm::vec2(size)).GetNode();
  look::SetSize(house, size, size);
  const glm::vec4 tint = TintOf(owner, isTeamPlay);
  for (const auto& [picture, color] :
       {std::pair{"ic_action_build_bottom", glm::vec4(1)}, {"ic_action_build_top", tint}}) {
    auto& part = look::AddPicture(house, "Part", picture);
    part.SetTakesHits(false);
    part.SetColor(color);
    part.GetRectangle().Stretch();
  }
  // For a size of 100, the symbol gets the size 58 and lies 24 below the middle.
  AddPlayerSymbol(house, owner, tint, size * 0.58f, {0, -size * 0.24f});
  return house;
}

}  // namespace game
