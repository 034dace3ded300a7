/*
 * Fills a window with the cards of one rulebook table and explains the card that is clicked. Setup
 * clears the container and goes through the groups of the table, while addCard builds a card with
 * its button and prepares the text about its scoring. A click hands both to showCard, which
 * enlarges the card and fills the two texts. OnEnabled undoes this, so the window opens without an
 * enlarged card.
 */
#include "game/learning/rulebook/RulebookCardsWindow.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The scale at which seven cards fit into a row.
constexpr float CardScale = 0.95f;
// 0.95 * 1.06 is about 1.007, so a selected card has nearly its unscaled size.
constexpr float SelectedCardScale = CardScale * 1.06f;
/// The size of the title of a deck, which fills a whole row.
constexpr glm::vec2 DeckLabelSize{2000, 36};

}  // namespace

void RulebookCardsWindow::Setup(RulebookCategory::CardsType type) {
  // The old cards have to go before the search at the end of Setup, which could otherwise pick one
  // of them as the default selection.
  for (engine::Node* old : CardsContainer->Children()) old->DestroyNow();
  const RulebookCardTable& table = CardsOf(type);
  for (size_t deck = 0; deck < table.Groups.size(); ++deck) {
    if (table.ShowsGroups) {
      auto& label = look::AddText(*CardsContainer, "Deck");
      label.SetText(fmt::format("{} {}", Translate("LKey_Deck"), deck + 1));
      look::SetLargestSize(label.GetNode(), DeckLabelSize.x, DeckLabelSize.y);
      look::FitText(label);
    }
    for (const auto& card : table.Groups[deck]) addCard(table, card, deck);
  }
  DefaultSelectableComponent = CardsContainer->FindBelow<SelectableComponent>(engine::Search::All);
}

void RulebookCardsWindow::addCard(const RulebookCardTable& table, const PersonalitiesInRulebook& card, size_t deck) {
  CardData data;
  for (const PersonalityType personality : {card.Personality1, card.Personality2}) {
    if (personality == PersonalityType::NoType) continue;
    data.Personalities.push_back({personality, CardData::PersonalityOrigin::Base});
  }
  engine::Node& place = look::AddBox(*CardsContainer, "Place").GetNode();
  // The place has the size of the scaled card. showCard scales only the view inside it, so this
  // size stays the same when a card is selected.
  look::SetSize(place, CardSize.x * CardScale, CardSize.y * CardScale);
  place.Add<engine::Graphic>();
  auto& button = place.Add<engine::Button>();
  button.SetTransition(engine::Control::Transition::None);
  auto& view = AddCard(place);
  // The button takes the clicks, since keyboard and gamepad can press it, too.
  view.GetNode().Add<engine::ElementGroup>().SetBlocksHits(false);
  look::MakeSelectable(button);
  view.GetTransform().SetLocalScale(glm::vec3(CardScale));
  view.Setup(data);
  const ScoringType god = table.GodOf(card, deck);
  const bool isTeamPlay = table.IsOfTeamPlay();
  // The description covers all modules.
  RulesDataContainer rules;
  rules.ruleVariantTeamPlay = isTeamPlay ? RuleVariantTeamPlay::Enabled : RuleVariantTeamPlay::Disabled;
  rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  // The good and the description of the scoring follow the first personality alone, even on a card
  // with two, while the god can depend on both.
  view.SetCardScoringAndVisibility(true, isTeamPlay, god,
                                   EnumsLogic::GetGoodTypeForSpecialistPersonality(card.Personality1));
  const auto scoring = WithHeadline(LocalizationHelper::GetLocalizedGroupScoringName(god),
                                    LocalizationHelper::GetScoringCardDescription(god, card.Personality1, rules));
  // The card and the text are captured as copies, but the view by reference. It stands in the same
  // place as the button, so both go together.
  Listen(button.Clicked, [this, &view, card, scoring] { showCard(view, card, scoring); });
}

void RulebookCardsWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  ScrollRect->SetNormalizedPosition(engine::Vertical, 1);
  if (selected) selected->GetTransform().SetLocalScale(glm::vec3(CardScale));
  selected = {};
  CardDescriptionText->SetText(Translate("LKey_DiplomatSelectCardForDetails"));
  ScoringDescriptionText->SetText("");
}

void RulebookCardsWindow::showCard(CardView& view, const PersonalitiesInRulebook& card, const std::string& scoring) {
  // The former card is shrunk before the reference to it is replaced. A second click on the same
  // card shrinks and enlarges it again, so it stays selected.
  if (selected) selected->GetTransform().SetLocalScale(glm::vec3(CardScale));
  selected = view;
  view.GetTransform().SetLocalScale(glm::vec3(SelectedCardScale));

  std::string text = LocalizationHelper::DescribePersonality(card.Personality1);
  if (card.Personality2 != PersonalityType::NoType)
    text += "\n" + LocalizationHelper::DescribePersonality(card.Personality2);
  CardDescriptionText->SetText(text);
  ScoringDescriptionText->SetText(scoring);
}

}  // namespace game
