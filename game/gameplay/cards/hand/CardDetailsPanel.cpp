#include "game/gameplay/cards/hand/CardDetailsPanel.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/interface/ScrollView.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/cards/card/CardTooltipTrigger.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/MarkedText.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/UselessCards.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CardScale = 1.4f;
constexpr double GrowTime = 0.3;
constexpr float SheetWidth = 500;
constexpr float SheetMargin = 28;
constexpr float LineGap = 8;
constexpr float ButtonGap = 10;
constexpr float ButtonWidth = (SheetWidth - 2 * SheetMargin - ButtonGap) / 2;

/// In team play, describes what the partner may do because of this card. Empty for cards whose own text says so.
std::string describePartnersPart(const ReadableGame& model, const CardData& card) {
  constexpr PersonalityType TellingPersonalities[] = {PersonalityType::Proconsul, PersonalityType::Zerevod};
  const bool hasPartner = model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  if (!hasPartner || card.Personalities.size() != 1) return {};
  if (std::ranges::count(TellingPersonalities, card.Personalities.front().PersonalityType) > 0) return {};
  return "\n\n" + LanguageManager::GetLocalized("LKey_Team Play Paragraph 03");
}

/// Describes the player's forum tiles that change what the card does.
std::string describeTiles(const GameplayHelper& helper, const CardData& card) {
  const auto& model = helper.Game();
  if (!model.ForumTilesSystem()) return {};
  std::string text;
  for (const ForumTile& tile : model.ForumTilesSystem()->GetForumTilesOwnedByPlayer(helper.GetLastLocalAndHuman())) {
    const bool concernsCard = std::ranges::any_of(card.Personalities, [&](const auto& personality) {
      const auto type = personality.PersonalityType;
      return tile.PersonalityType == (EnumsLogic::IsMercatorPersonality(type) ? PersonalityType::Mercator3 : type);
    });
    if (!concernsCard) continue;
    text += fmt::format("\n\n<icon=ic_tilebadge> <b>{}</b>\n{}",
                        LocalizationHelper::GetLocalizedForumTileName(tile.ForumTileType),
                        LocalizationHelper::GetForumTileDescription(tile.ForumTileType));
  }
  return text;
}

bool isCardExpectedOfPlayer(const GameplayHelper& helper) {
  return helper.Game().Expects<SelectCardFromHandE>(helper.GetLastLocalAndHumanOrReplayRequester());
}

std::vector<PersonalityType> personalitiesOf(const CardData& card) {
  std::vector<PersonalityType> personalities;
  for (const auto& personality : card.Personalities) personalities.push_back(personality.PersonalityType);
  return personalities;
}

/// A warning if the card was played already or would have little use now; otherwise empty.
std::string warn(const GameplayHelper& helper, const CardData& card) {
  if (!helper.Game().HasComponent<CardInHandTag>(card.CardEntity)) {
    return AsWarning(LanguageManager::GetLocalized("LKey_Tutorial_06")) + "\n";
  }
  if (!isCardExpectedOfPlayer(helper)) return {};
  const std::string warning = WarningBefore(helper.Game(), helper.GetLastLocalAndHuman(), personalitiesOf(card));
  return warning.empty() ? warning : AsWarning(warning) + "\n";
}

bool canBePlayed(const GameplayHelper& helper, const CardView& card) {
  if (card.IsDiscarded() || !isCardExpectedOfPlayer(helper)) return false;
  return WhyUseless(helper.Game(), helper.GetLastLocalAndHuman(), personalitiesOf(card.Shown())).empty();
}

TextWithIcon_Core& addText(engine::Node& column, std::string name, float size = look::TextSize) {
  auto& text = look::AddText(column, std::move(name), "", size);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::UpperLeft; });
  return text;
}

}  // namespace

void CardDetailsPanel::Show(const CardData& card) {
  Card->Setup(card);
  // Long texts come last, because the player may have to scroll to them.
  const auto& helper = HelperOf(*this);
  Description->SetText(warn(helper, card) + DescribeCard(card, helper.Game().GetRules()) +
                       describePartnersPart(helper.Game(), card) + describeTiles(helper, card));
  showScoring(DescribeScoring(helper.Game(), card.CardEntity));
  open(true);
}

void CardDetailsPanel::ShowAsPartnerHint(Entity card, const std::string& hint) {
  Card->Setup(card);
  Card->EnableDiscardedOverlay(false);
  Description->SetText(hint);
  showScoring({});
  open(false);
}

void CardDetailsPanel::showScoring(const std::string& text) {
  Scoring->SetText(text);
  Scoring->GetNode().Parent()->SetActive(!text.empty());
}

void CardDetailsPanel::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown, [this](ActionType action, int) {
    const auto* windows = GetNode().FindAbove<ViewControllersManager>();
    if (windows && windows->IsCovered()) return;
    const auto turn = [](const auto& button) {
      if (button->GetNode().IsActive()) engine::Send(button->GetNode(), &engine::SubmitHandler::OnSubmitted);
    };
    if (action == ActionType::PrevTab) turn(Previous);
    if (action == ActionType::NextTab) turn(Next);
  });
}

void CardDetailsPanel::open(bool isOwn) {
  for (const auto& button : {Previous, Next, Back}) button->GetNode().SetActive(isOwn);
  const bool couldPlay = Play->GetNode().IsActive();
  Play->GetNode().SetActive(!isOwn || canBePlayed(HelperOf(*this), *Card));
  Play->GetNode().FindChild("Caption")->Find<TextWithIcon_Core>()->SetText(
      LanguageManager::GetLocalized(isOwn ? "LKey_Card_Play" : "LKey_Continue"));
  GetNode().SetActive(true);
  engine::MoveFrom(engine::LocalScale(Card->GetNode()), glm::vec3(0.7f * CardScale), glm::vec3(CardScale),
                   {.Duration = GrowTime, .Curve = engine::Ease::OutBack});
  const auto& input = PadlinkDozezInputManager::Instance();
  if (input.CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return;
  if (hasSelection()) {
    // If an arrow button is selected, it stays selected, so that the player can go on to the next card.
    const auto* current = &input.CurrentSelectedComponent()->GetNode();
    const bool isOnArrow = current == &Previous->GetNode() || current == &Next->GetNode();
    if (!isOnArrow && couldPlay != Play->GetNode().IsActive()) SelectDefaultSelectable();
    return;
  }
  selectedBefore = input.CurrentSelectedComponent();
  SelectDefaultSelectable();
}

void CardDetailsPanel::SelectDefaultSelectable() {
  const auto& wanted = Play->GetNode().IsActive() ? Play : Back;
  wanted->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::INVALID);
}

bool CardDetailsPanel::hasSelection() const {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  return selected && selected->GetNode().IsBelow(GetNode());
}

void CardDetailsPanel::ReturnSelection() {
  if (hasSelection() && selectedBefore && selectedBefore->IsActive()) {
    selectedBefore->Enter(NavigationDirection::INVALID);
  }
}

void CardDetailsPanel::Hide() {
  // With a gamepad, the game itself selects what the card needs next.
  if (PadlinkDozezInputManager::Instance().CurrentControllType() != ControllType::CONTROLLER) ReturnSelection();
  GetNode().SetActive(false);
}

CardDetailsPanel& AddCardDetailsPanel(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, "CardDetails");
  auto& panel = area.Add<CardDetailsPanel>();
  area.Add<SelectableComponentContainer>();
  engine::Node& row = look::AddRow(area, "Row", 14);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  panel.Previous = look::AddIconButton(row, "Previous", "ic_back");

  engine::Node& place = look::AddBox(row, "Place").GetNode();
  look::SetSize(place, CardSize.x * CardScale, CardSize.y * CardScale);
  panel.Card = AddCard(place);

  engine::Node& sheet = look::AddPanel(row, "Sheet").GetNode();
  look::SetLargestSize(sheet, SheetWidth, CardSize.y * CardScale);
  engine::Node& column = look::AddColumn(sheet, "Column", 10, {SheetMargin, SheetMargin, 24, 24});
  // The page can be scrolled, because the descriptions of many forum tiles may not fit.
  engine::Node& page = look::AddScrolledPage(column, "Page");
  page.Find<engine::LineGroup>()->SetSpacing(LineGap);
  look::Stretch(page.FindAbove<engine::ScrollView>()->GetNode(), engine::Vertical);
  panel.Description = addText(page, "Description");
  engine::Node& scoring = look::AddColumn(page, "Scoring", LineGap);
  auto& line = look::AddSurface(scoring, "Line", ColorExtender::ModifyAlpha(look::Ink, 0.25f));
  line.SetTakesHits(false);
  look::SetSize(line.GetNode(), -1, 2);
  panel.Scoring = addText(scoring, "Text", look::SmallTextSize);

  engine::Node& buttons = look::AddRow(column, "Buttons", ButtonGap);
  buttons.Find<engine::HorizontalGroup>()->SetSpreads(engine::Horizontal, true);
  panel.Back = look::AddButton<CustomInteractabilityButton_core>(buttons, "Back", "LKey_Core_Cancel");
  panel.Play = look::AddButton<CustomInteractabilityButton_core>(buttons, "Play", "");
  look::AddCaption(panel.Play->GetNode());
  look::Emphasise(*panel.Play);
  buttons.Add<engine::SameTextSize>();
  for (const auto& button : {panel.Back, panel.Play}) {
    button->GetNode().Find<engine::LayoutElement>()->Set(engine::Horizontal, {.Min = 0, .Preferred = ButtonWidth});
  }
  panel.Next = look::AddIconButton(row, "Next", "ic_next");
  AddGamepadSign(panel.Previous->GetNode(), "XboxOne_LB", {0.5f, 1});
  AddGamepadSign(panel.Next->GetNode(), "XboxOne_RB", {0.5f, 1});
  area.SetActive(false);
  return panel;
}

}  // namespace game
