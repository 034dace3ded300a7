#include "game/learning/tutorial/TutorialPages.h"

#include <fmt/format.h>

#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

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
    {"LKey_Tutorial_12", "tutorial_colonists", "LKey_Tutorial_13"},
    {"LKey_Tutorial_14"},
    {"LKey_Tutorial_15", "tutorial_confirmbuttons"},
    {"LKey_Tutorial_16"},
    {"LKey_Tutorial_18", "tutorial_house_cost", "LKey_Tutorial_19"},
    {"LKey_Tutorial_17"},
    {"LKey_EndTurn_1"},
    {"LKey_Tutorial_20", "ic_personality_prefect"},
    {"LKey_Tutorial_21"},
    {"LKey_Tutorial_22", "tutorial_bonusmarker", "LKey_Tutorial_23"},
    {"LKey_Tutorial_24"},
    {"LKey_Tutorial_25"},
    {"LKey_Tutorial_26"},
    {"LKey_Tutorial_27"},
    {"LKey_Tutorial_28"},
    {"LKey_Tutorial_29", "ic_personality_prefect"},
    {"LKey_Tutorial_30", "ic_personality_mercator3", "LKey_Tutorial_31"},
    {"LKey_Tutorial_32", "tutorial_storage_arrows"},
    {"LKey_Tutorial_33", "ic_personality_mercator3"},
    {"LKey_Tutorial_34"},
    {"LKey_Tutorial_35"},
    {"LKey_Tutorial_36", "tutorial_card_name"},
    {"LKey_Tutorial_37", "tutorial_card_cost"},
    {"LKey_Tutorial_38", "tutorial_card_purchase_summary"},
    {"LKey_Tutorial_39", "tutorial_card_vp"},
    {"LKey_Tutorial_40"},
    {"LKey_Tutorial_41"},
    {"LKey_Tutorial_42", "ic_personality_tribune"},
    {"LKey_Tutorial_43", "ic_personality_tribune"},
    {"LKey_ColonistCostHint"},
    {"LKey_EndTurn_1"},
    {"LKey_Tutorial_44",
     "",
     "LKey_Tutorial_47",
     {{"tutorial_end_cards", "LKey_Tutorial_45"}, {"tutorial_end_houses", "LKey_Tutorial_46"}}},
    {"LKey_Tutorial_48", "ic_help"},
    {.Text = "LKey_Tutorial_49", .GamepadNote = "LKey_Tutorial_HoldA"},
};

/// The values for the placeholders in the texts: the price of a colonist, the city where he starts, and the buttons of
/// a trade.
const std::vector<std::string> Values{"<icon=ic_good_food_small>\u00A0<icon=ic_good_tool_small>", "Roma",
                                      "<icon=ic_minus>", "<icon=ic_plus>"};

}  // namespace

std::span<const TutorialPage> TutorialPages() {
  return Pages;
}

std::vector<std::string> ParagraphsOf(const TutorialPage& page) {
  std::vector<std::string> paragraphs{Translate(page.Text, Values)};
  for (const auto& point : page.Points) {
    if (point.Text.empty()) continue;
    paragraphs.push_back(fmt::format("{} {}", PictureInText(point.Icon), Translate(point.Text)));
  }
  if (!page.More.empty()) paragraphs.push_back(Translate(page.More));
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  if (hasGamepad && !page.GamepadNote.empty()) paragraphs.push_back(Translate(page.GamepadNote));
  return paragraphs;
}

}  // namespace game
