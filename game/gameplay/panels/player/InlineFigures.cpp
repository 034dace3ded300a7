#include "game/gameplay/panels/player/InlineFigures.h"

#include <fmt/format.h>

#include "engine/interface/Rectangle.h"
#include "engine/scene/Templates.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

namespace {

constexpr float Size = 40;
constexpr int32_t Colors = 6;

engine::Builder house(const glm::vec4& color) {
  return [color](engine::Node& node) {
    engine::Rectangle::Of(node).SetSizeDelta(glm::vec2(Size));
    panels::AddLayer(node, "Walls", "ic_action_build_bottom");
    panels::AddLayer(node, "Roof", "ic_action_build_top").SetColor(color);
  };
}

engine::Builder colonist(ColonistType type, const glm::vec4& color) {
  return [type, color](engine::Node& node) {
    engine::Rectangle::Of(node).SetSizeDelta(glm::vec2(Size));
    constexpr auto place = ColonistLocation::InStorehouse;
    auto& colored = panels::AddLayer(node, "Color", "White");
    colored.SetPicture(SpritesManager::GetColonistColorSprite(type, place));
    colored.SetColor(color);
    panels::AddLayer(node, "Figure", "White").SetPicture(SpritesManager::GetColonistIllustrationSprite(type, place));
  };
}

engine::Builder sign(PlayerColor player, const glm::vec4& color) {
  return [player, color](engine::Node& node) {
    engine::Rectangle::Of(node).SetSizeDelta(glm::vec2(Size));
    auto& picture = panels::AddLayer(node, "Sign", "White");
    picture.SetPicture(SpritesManager::GetPlayerIcon(player));
    picture.SetColor(color);
  };
}

}  // namespace

void AddInlineFigures(engine::Templates& templates) {
  for (int32_t index = 0; index < Colors; ++index) {
    const auto color = EnumsLogic::ToPlayerColor(index);
    for (const bool isTeamPlay : {false, true}) {
      const auto variant = fmt::format("{} Variant{}", isTeamPlay ? "TeamPlay" : "", index);
      const auto tint = TintOf(color, isTeamPlay);
      templates.Add("HouseStroke" + variant, house(tint));
      templates.Add("LandColonist" + variant, colonist(ColonistType::LandColonist, tint));
      templates.Add("SeaColonist" + variant, colonist(ColonistType::SeaColonist, tint));
      templates.Add("PlayerSign" + variant, sign(color, tint));
    }
  }
}

}  // namespace game
