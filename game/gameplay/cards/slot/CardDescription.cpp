#include "game/gameplay/cards/slot/CardDescription.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

std::string describe(const GameModel& model, Entity card) {
  std::string text;
  const auto personalities = model.GetBetterList<Personality>(card);
  for (const auto& [personality] : personalities) {
    text += fmt::format("{}<b>{}:</b> ", text.empty() ? "" : "\n",
                        LocalizationHelper::GetLocalizedPersonalityName(personality));
    for (const auto& line : LocalizationHelper::GetLocalizedCardTooltip(personality)) text += line + " ";
  }
  if (personalities.empty() || !model.HasComponent<CardScoring>(card)) return text;
  const ScoringType god = model.GetComponentData<CardScoring>(card).ScoringType;
  const bool isTeamPlay = model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  return text + fmt::format("\n<b>{}:</b> {}", LocalizationHelper::GetLocalizedGroupScoringName(god),
                            LocalizationHelper::GetScoringCardDescription(god, personalities.front().PersonalityType,
                                                                          isTeamPlay));
}

}  // namespace

void CardDescription::Show(Entity card) {
  description = card ? describe(*GameModel::Instance(), card)
                     : LanguageManager::GetLocalized("LKey_DiplomatSelectCardForDetails");
  Text->SetText(description);
}

void CardDescription::Warn(const std::string& warning) {
  Text->SetText(fmt::format("<color=#b01c10><b>{}</b></color>\n{}", warning, description));
}

CardDescription& AddCardDescription(engine::Node& parent) {
  auto& text = look::AddText(parent, "Description", "", look::SmallTextSize);
  look::FitText(text);
  auto& description = text.GetNode().Add<CardDescription>();
  description.Text = text;
  return description;
}

}  // namespace game
