#include "game/gameplay/panels/player/InlineFigures.h"

#include <fmt/format.h>

#include "engine/interface/Rectangle.h"
#include "engine/scene/Templates.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

constexpr float Size = 40;
constexpr int32_t Colors = 6;

glm::vec4 tint(const Color32& color) {
  return ColorExtender::FromBytes(color.R, color.G, color.B);
}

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
    panels::AddLayer(node, "Figure", "White").SetPicture(SpritesManager::GetColonistIllustrationSprite(type, place));
    auto& colored = panels::AddLayer(node, "Color", "White");
    colored.SetPicture(SpritesManager::GetColonistColorSprite(type, place));
    colored.SetColor(color);
  };
}

}  // namespace

void AddInlineFigures(engine::Templates& templates) {
  for (int32_t index = 0; index < Colors; ++index) {
    const auto color = EnumsLogic::ToPlayerColor(index);
    const auto variant = fmt::format(" Variant{}", index);
    const auto own = tint(EnumsLogic::GetPlayerColor32(color));
    templates.Add("HouseStroke" + variant, house(own));
    templates.Add("HouseStrokeTeamPlay" + variant, house(tint(EnumsLogic::GetPlayerGroupColor32(color))));
    templates.Add("LandColonist" + variant, colonist(ColonistType::LandColonist, own));
    templates.Add("SeaColonist" + variant, colonist(ColonistType::SeaColonist, own));
  }
}

}  // namespace game
