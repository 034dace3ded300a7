#include "game/learning/tutorial/TutorialPages.h"

#include <fmt/format.h>

#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

constexpr TutorialPage Pages[] = {
    {"LKey_Tutorial_01"},
    {"LKey_Tutorial_02", "", "LKey_Tutorial_03"},
    {"LKey_Tutorial_04"},
    {"LKey_Tutorial_05", "", "LKey_Tutorial_06"},
    {"LKey_Tutorial_07", "ic_personality_architect"},
    {"LKey_Tutorial_08"},
    {"LKey_Tutorial_09", "", "LKey_Tutorial_10"},
    {"LKey_Tutorial_11"},
    {"LKey_Tutorial_12", "", "LKey_Tutorial_13"},
    {"LKey_Tutorial_14"},
    {"LKey_Tutorial_15"},
    {"LKey_Tutorial_16"},
    {"LKey_Tutorial_18", "", "LKey_Tutorial_19"},
    {"LKey_Tutorial_17"},
    {"LKey_EndTurn_1"},
    {"LKey_Tutorial_20", "ic_personality_prefect"},
    {"LKey_Tutorial_21"},
    {"LKey_Tutorial_22", "", "LKey_Tutorial_23"},
    {"LKey_Tutorial_24", "ic_pm"},
    {"LKey_Tutorial_25"},
    {"LKey_Tutorial_26"},
    {"LKey_Tutorial_27"},
    {"LKey_Tutorial_28"},
    {"LKey_Tutorial_29", "ic_personality_prefect"},
    {"LKey_Tutorial_30", "ic_personality_mercator3", "LKey_Tutorial_31"},
    {"LKey_Tutorial_32"},
    {"LKey_Tutorial_33", "ic_personality_mercator3"},
    {"LKey_Tutorial_34"},
    {"LKey_Tutorial_35"},
    {"LKey_Tutorial_36"},
    {"LKey_Tutorial_37"},
    {"LKey_Tutorial_38"},
    {"LKey_Tutorial_39"},
    {"LKey_Tutorial_40"},
    {"LKey_Tutorial_41", "ic_personality_senator"},
    {"LKey_Tutorial_42", "ic_personality_tribune"},
    {"LKey_Tutorial_43", "ic_personality_tribune"},
    {"LKey_ColonistCostHint"},
    {"LKey_EndTurn_1"},
    {"LKey_Tutorial_44",
     "",
     "LKey_Tutorial_47",
     {{"ic_playerspanel_cards", "LKey_Tutorial_45"}, {"ic_house", "LKey_Tutorial_46"}}},
    {"LKey_Tutorial_48", "ic_help"},
    {"LKey_Tutorial_Diplomat", "ic_personality_diplomat", "LKey_Tutorial_49"},
};

/// The values for the placeholders in the texts: the price of a colonist, the city where he starts, and the buttons of
/// a trade.
const std::vector<std::string> Values{"<icon=ic_good_food> <icon=ic_good_tool>", "Roma", "<icon=ic_minus>",
                                      "<icon=ic_plus>"};

}  // namespace

std::span<const TutorialPage> TutorialPages() {
  return Pages;
}

std::vector<std::string> ParagraphsOf(const TutorialPage& page) {
  std::vector<std::string> paragraphs{FillText(LanguageManager::GetLocalized(page.Text), Values)};
  for (const auto& point : page.Points) {
    if (point.Text.empty()) continue;
    paragraphs.push_back(fmt::format("{} {}", PictureInText(point.Icon), LanguageManager::GetLocalized(point.Text)));
  }
  if (!page.More.empty()) paragraphs.push_back(LanguageManager::GetLocalized(page.More));
  return paragraphs;
}

}  // namespace game
