#include "game/gameplay/cards/card/CardEffect.h"

#include <fmt/format.h>

#include <algorithm>
#include <sstream>

#include "game/catalogue/SpritesManager.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float SignSize = EffectHeight - 4;
constexpr float Gap = 3;
constexpr float LeftMargin = 8;
constexpr float RightMargin = 2;

struct Effect {
  PersonalityType Personality;
  std::string_view Signs;
};

// Names of pictures, and what stands between them.
constexpr Effect Effects[] = {
    {PersonalityType::Tribune, "ic_undo ic_playerspanel_cards + ic_colonist"},
    {PersonalityType::Architect, "ic_playerspanel_moves + ic_house"},
    {PersonalityType::Prefect, "ic_action_gaingoods / ic_action_gaincoins"},
    {PersonalityType::Mercator3, "3 ic_coin + ic_good_any ic_action_exchange"},
    {PersonalityType::Mercator5, "5 ic_coin + ic_good_any ic_action_exchange"},
    {PersonalityType::Diplomat, "ic_action_endturn ic_playerspanel_cards ic_player"},
    {PersonalityType::Magister, "ic_action_endturn ic_playerspanel_cards"},
    {PersonalityType::Colonist, "+ ic_colonist / ic_action_gaincoins"},
    {PersonalityType::Senator, "2 ic_action_buycard"},
    {PersonalityType::Praetor, "1 ic_action_buycard"},
    {PersonalityType::Consul, "1 ic_action_buycard \u2212 ic_good_any"},
    {PersonalityType::Proconsul, "1 ic_action_buycard + ic_player"},
    {PersonalityType::Zerevod, "ic_action_suggestcard + ic_player"},
};

std::string signsOf(PersonalityType personality) {
  if (EnumsLogic::IsSpecialistPersonality(personality)) {
    const auto good = EnumsLogic::GetGoodTypeForSpecialistPersonality(personality);
    return fmt::format("ic_house \u00D7 {}", SpritesManager::GetGoodSpriteName(good, false));
  }
  const auto* found = std::ranges::find(Effects, personality, &Effect::Personality);
  return found == std::end(Effects) ? std::string() : std::string(found->Signs);
}

}  // namespace

void AddCardEffect(engine::Node& header, PersonalityType personality) {
  engine::Node& row = look::AddRow(header, "Effect", Gap, {LeftMargin, RightMargin, 0, 4});
  look::SetSize(row, -1, EffectHeight);
  std::istringstream signs(signsOf(personality));
  for (std::string sign; signs >> sign;) {
    if (sign.starts_with("ic_")) {
      auto& picture = look::AddPicture(row, "Sign", sign);
      picture.SetTakesHits(false);
      look::SetSize(picture.GetNode(), SignSize, SignSize);
    } else {
      auto& text = look::AddText(row, "Text");
      text.SetText(sign);
      text.Restyle([](engine::TextStyle& style) { style.Bold = true; });
    }
  }
}

void FitCardEffect(const engine::Node& header, float width) {
  float room = width - LeftMargin - RightMargin + Gap;
  std::vector<engine::Node*> signs;
  for (engine::Node* part : header.FindChild("Effect")->Children()) {
    room -= Gap;
    if (auto* text = part->Find<engine::Label>()) {
      room -= text->Measure(engine::Horizontal).Preferred;
    } else {
      signs.push_back(part);
    }
  }
  const float size = std::min(SignSize, room / static_cast<float>(signs.size()));
  for (engine::Node* sign : signs) look::SetSize(*sign, size, size);
}

}  // namespace game
