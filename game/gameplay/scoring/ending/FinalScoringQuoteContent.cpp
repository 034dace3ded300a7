#include "game/gameplay/scoring/ending/FinalScoringQuoteContent.h"

#include <fmt/format.h>

#include <algorithm>
#include <random>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

constexpr double FadeDuration = 1;
constexpr double ScaleDuration = 9.8;
constexpr float MinScale = 0.82f;

constexpr ScoringType AllScoringTypes[] = {
    ScoringType::Tolvarine, ScoringType::Jupiter,  ScoringType::Mars,  ScoringType::Mercurius,
    ScoringType::Minerva,   ScoringType::Saturnus, ScoringType::Vesta,
};

std::string quoteOf(ScoringType source) {
  const std::string title = source == ScoringType::Tolvarine ? Translate("LKey_Tolvarine Paragraph")
                                                             : LocalizationHelper::GetLocalizedGroupScoringName(source);
  return fmt::format("<b>{}</b>\n{}", title, Translate(fmt::format("LKey_{} Paragraph 01", NameOf(source))));
}

}  // namespace

void FinalScoringQuoteContent::OnEnabled() {
  StartRoutine(speak());
}

engine::Routine FinalScoringQuoteContent::speak() {
  while (true) {
    TextContent->SetText(quoteOf(chooseNext()));
    engine::MoveFrom(engine::AlphaOf(*TextContent), 0, 1, {.Duration = FadeDuration});
    engine::MoveFrom(engine::LocalScale(TextContent->GetNode()), glm::vec3(MinScale), glm::vec3(1),
                     {.Duration = ScaleDuration, .Curve = engine::Ease::Linear});
    auto spoken = engine::Seconds(ScaleDuration - FadeDuration);
    co_await spoken;
    engine::Move(engine::AlphaOf(*TextContent), 0, {.Duration = FadeDuration});
    auto faded = engine::Seconds(FadeDuration);
    co_await faded;
  }
}

ScoringType FinalScoringQuoteContent::chooseNext() {
  static std::minstd_rand random;
  auto& left = scoringTypesToChooseFrom;
  if (left.empty()) {
    left.assign(std::begin(AllScoringTypes), std::end(AllScoringTypes));
    std::ranges::shuffle(left, random);
    if (left.back() == lastSetScoringType) std::swap(left.front(), left.back());
  }
  lastSetScoringType = left.back();
  left.pop_back();
  return lastSetScoringType;
}

}  // namespace game
