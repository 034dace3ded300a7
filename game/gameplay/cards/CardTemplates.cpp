#include "engine/scene/Templates.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/cards/AddCards.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr PersonalityType Specialists[] = {PersonalityType::Mason, PersonalityType::Farmer, PersonalityType::Smith,
                                           PersonalityType::Vintner, PersonalityType::Weaver};
constexpr float Size = 32;

/// Builds the picture of a house and the good that it produces, for texts about specialists.
void build(engine::Node& node, GoodType good) {
  engine::Rectangle::Of(node).SetSizeDelta({2 * Size, Size});
  const auto add = [&](std::string name, float x) -> engine::PictureView& {
    auto& picture = look::AddPicture(node, std::move(name), "ic_house");
    picture.SetTakesHits(false);
    picture.GetRectangle().SetSizeDelta(glm::vec2(Size));
    picture.GetRectangle().SetAnchoredPosition({x, 0});
    return picture;
  };
  add("House", -Size / 2);
  add("Good", Size / 2).SetPicture(SpritesManager::GetGoodIconSmall(good));
}

}  // namespace

void AddCardTemplates(engine::Templates& templates) {
  for (const PersonalityType personality : Specialists) {
    const GoodType good = EnumsLogic::GetGoodTypeForSpecialistPersonality(personality);
    for (const char* ground : {"", "DarkBgVariant"}) {
      templates.Add("Specialist_" + std::string(NameOf(personality)) + ground,
                    [good](engine::Node& node) { build(node, good); });
    }
  }
}

}  // namespace game
