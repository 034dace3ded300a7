#include "game/gameplay/cards/hand/ChooseOptionPanel.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/gameplay/controller/PrefectsCoins.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/UselessCards.h"
#include "game/rules/board/TriggerGainCoinsForColonistsOnBoardSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 OptionSize{360, 256};
constexpr float IconSize = 60;
constexpr float TitleHeight = 34;
constexpr float TextHeight = 122;
constexpr float SmallestText = 14;

/// The icon and the title of an action. Actions with a short text have no title.
struct Head {
  PersonalityType Personality;
  int32_t Action;
  std::string_view Icon;
  std::string_view TitleKey;
};
constexpr Head Heads[] = {
    {PersonalityType::Prefect, 0, "ic_action_gaingoods", "LKey_Production Subcategory"},
    {PersonalityType::Prefect, 1, "ic_action_gaincoins", "LKey_Production Reactivation Subcategory"},
    {PersonalityType::Colonist, 0, "ic_colonist", ""},
    {PersonalityType::Colonist, 1, "ic_action_gaincoins", ""},
};

const Head* headOf(PersonalityType personality, int32_t action) {
  const auto* found = std::ranges::find_if(
      Heads, [&](const Head& head) { return head.Personality == personality && head.Action == action; });
  return found == std::end(Heads) ? nullptr : found;
}

/// The alpha of the button's background for an action that isn't possible. Its text tells why.
constexpr float DisabledAlpha = 0.25f;

std::string playAs(PersonalityType personality) {
  return FillText(LanguageManager::GetLocalized("LKey_Card_PlayAs"),
                  {LocalizationHelper::GetLocalizedPersonalityName(personality)});
}

/// The description of an action, with the coins that it would give now.
std::string describe(const ReadableGame& model, PersonalityType personality, int32_t action) {
  const std::string text = LocalizationHelper::GetLocalizedMessageForChooseAction(personality, action);
  if (action == 0) return text;
  if (personality == PersonalityType::Prefect) return DescribePrefectsCoins(model);
  if (personality != PersonalityType::Colonist) return text;
  const auto& colonists = model.GetSystem<TriggerGainCoinsForColonistsOnBoardSystem>();
  return FillText(text, {std::to_string(colonists.GetCoinsToGainForPlayer(model.GetCurrentPlayerId()))});
}

/// Whether an action would have any effect.
bool isPossible(const GameplayHelper& helper, PersonalityType personality, int32_t action) {
  const int32_t player = helper.GetLastLocalAndHumanOrReplayRequester();
  const auto can = [&](engine::ComponentType expected) {
    return CanPlayerChooseAction(helper.Game(), player, expected);
  };
  if (personality == PersonalityType::Prefect) {
    return can(action == 0 ? engine::ComponentTypes::Of<TriggerProductionInAProvinceE>()
                           : engine::ComponentTypes::Of<TriggerGainCoinsFromProvincesE>());
  }
  return personality != PersonalityType::Colonist || action != 0 || can(engine::ComponentTypes::Of<BuyColonistE>());
}

/// The text that tells why an action would have no effect.
std::string refusalOf(PersonalityType personality, int32_t action) {
  if (personality == PersonalityType::Colonist) {
    return FillText(LanguageManager::GetLocalized("LKey_NoColonistsLeft"), {""});
  }
  return LanguageManager::GetLocalized(action == 0 ? "LKey_PrefectNoProvince" : "LKey_PrefectNoCoins");
}

bool isAnythingPossible(const GameplayHelper& helper, PersonalityType personality) {
  return isPossible(helper, personality, 0) || isPossible(helper, personality, 1);
}

}  // namespace

void ChooseOptionPanel::OnCreated() {
  for (size_t i = 0; i < Options.size(); ++i) {
    Listen(Options[i].Button->Clicked, [this, i] { OnOptionChoosen(static_cast<int32_t>(i)); });
  }
}

void ChooseOptionPanel::set(size_t option, std::string_view icon, const std::string& title, const std::string& text,
                            bool isPossible) {
  engine::Node& button = Options[option].Button->GetNode();
  button.SetActive(true);
  // Options that aren't possible don't react to the pointer.
  auto& effects = *button.Find<TolvarineCustomInteractabilityGraphicsChanger>();
  effects.ExpandOnHover = isPossible;
  effects.Glow = isPossible ? button.FindChild("Glow")->Find<engine::Graphic>() : nullptr;
  Options[option].Button->SetCustomInteractable(isPossible);
  Options[option].Icon->GetNode().SetActive(!icon.empty());
  if (!icon.empty()) Options[option].Icon->SetPicture(icon);
  const auto show = [&](TextWithIcon_Core& label, const std::string& words) {
    label.GetNode().SetActive(!words.empty());
    label.SetText(words);
    label.SetColor(isPossible ? look::Ink : look::FadedInk);
  };
  show(*Options[option].Title, title);
  show(*Options[option].Text, text);
}

void ChooseOptionPanel::showPlayAs(size_t option, PersonalityType personality) {
  const auto& helper = HelperOf(*this);
  const auto reason = WhyUseless(helper.Game(), helper.GetLastLocalAndHumanOrReplayRequester(), {personality});
  set(option, "", playAs(personality), reason, reason.empty() && isAnythingPossible(helper, personality));
}

void ChooseOptionPanel::showActions(PersonalityType personality, bool asPersonality) {
  for (const auto& option : Options) option.Button->GetNode().SetActive(false);
  const int32_t count = personality == PersonalityType::Senator ? 1 : 2;
  for (int32_t i = 0; i < count; ++i) {
    const bool hasEffect = isPossible(HelperOf(*this), personality, i);
    const std::string text = hasEffect ? describe(GameOf(*this), personality, i) : refusalOf(personality, i);
    const Head* head = headOf(personality, i);
    const bool hasTitle = head && !head->TitleKey.empty();
    const std::string title = asPersonality ? playAs(personality)
                              : hasTitle    ? LanguageManager::GetLocalized(head->TitleKey)
                                            : "";
    set(static_cast<size_t>(i), head ? head->Icon : "", title, text, hasEffect);
  }
}

void ChooseOptionPanel::Setup(PersonalityType personality, bool fromMagister) {
  showActions(personality, fromMagister);
}

void ChooseOptionPanel::Setup(const std::vector<PersonalityType>& personalities) {
  showActions(personalities.front(), false);
  const bool keepsActions = personalities.size() == 2 && personalities.front() == PersonalityType::Prefect;
  if (!keepsActions) {
    Options[1].Button->GetNode().SetActive(false);
    showPlayAs(0, personalities.front());
  }
  if (personalities.size() == 3) showPlayAs(1, personalities[1]);
  if (personalities.size() > 1) showPlayAs(2, personalities.back());
}

void ChooseOptionPanel::Show() {
  GetNode().SetActive(true);
  SelectFirstAction();
}

void ChooseOptionPanel::Hide() {
  GetNode().SetActive(false);
}

void ChooseOptionPanel::SelectFirstAction() {
  const auto found = std::ranges::find_if(Options, [](const Option& option) {
    return option.Button->GetNode().IsActive() && option.Button->IsCustomInteractable();
  });
  if (found == Options.end()) return;
  found->Button->GetNode().Find<SelectableComponentUI>()->Enter(NavigationDirection::RIGHT);
}

ChooseOptionPanel& AddChooseOptionPanel(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, "Options");
  auto& panel = area.Add<ChooseOptionPanel>();
  area.Add<SelectableComponentContainer>();
  engine::Node& row = look::AddRow(area, "Row");
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  // A background panel, since faded options would be hard to read on the map.
  engine::Node& sheet = look::AddPanel(row, "Sheet").GetNode();
  auto& line = sheet.Add<engine::HorizontalGroup>();
  line.SetSpacing(18);
  line.SetPadding({.Left = 26, .Right = 26, .Top = 26, .Bottom = 26});
  for (auto& option : panel.Options) {
    auto& button = look::AddButton<CustomInteractabilityButton_core>(sheet, "Option", "");
    look::SetLargestSize(button.GetNode(), OptionSize.x, OptionSize.y);
    auto& effects = *button.GetNode().Find<TolvarineCustomInteractabilityGraphicsChanger>();
    effects.WholeDisabledAlpha = 1;
    effects.DisabledAlpha = DisabledAlpha;
    engine::Node& column = look::AddColumn(button.GetNode(), "Column", 4);
    column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
    look::SetLargestSize(column, OptionSize.x - 40, OptionSize.y - 24);
    auto& icon = look::AddPicture(column, "Icon", "ic_action_gaingoods");
    icon.SetTakesHits(false);
    look::SetSize(icon.GetNode(), -1, IconSize);
    auto& title = look::AddCaption(column);
    look::SetSize(title.GetNode(), -1, TitleHeight);
    auto& text = look::AddText(column, "Text", "", look::SmallTextSize);
    text.Restyle([](engine::TextStyle& style) {
      style.LargestSize = style.Size;
      style.SmallestSize = SmallestText;
    });
    look::SetLargestSize(text.GetNode(), OptionSize.x - 40, TextHeight);
    option = {button, icon, title, text};
  }
  area.SetActive(false);
  return panel;
}

}  // namespace game
