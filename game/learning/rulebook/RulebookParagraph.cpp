/*
 * Fills the views of a rule from a RulebookCategory: heading, picture, text, a button for a table
 * of cards, and links. RulebookSubcategory does this for a section and then shows a paragraph for
 * each child that fits the screen and the platform. A view can be filled again with another
 * category, so its parts are switched on or off each time, and old pictures and buttons are
 * removed first.
 */
#include "game/learning/rulebook/RulebookParagraph.h"

#include <fmt/format.h>

#include "game/learning/rulebook/RulebookAssets.h"
#include "game/learning/rulebook/RulebookCardTables.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Look.h"
#include "game/windows/manager/ViewController.h"

namespace game {

namespace {

constexpr glm::vec4 StoryColor = look::Terracotta;

}  // namespace

/// A click opens the linked rule, in a window of a game as well as in the rulebook.
void RulebookLink::OnCreated() {
  // TitleKey is read at the click, so a link that was given another title opens the new one. The
  // ViewController is asked only if no RulebookWindow is above the link.
  Listen(Button->Clicked, [this] {
    if (auto* book = GetNode().FindAbove<RulebookWindow>()) {
      book->Open(TitleKey);
    } else if (auto* window = GetNode().FindAbove<ViewController>()) {
      window->OnOpenHelpWindowRequested(TitleKey);
    }
  });
}

void RulebookLink::Setup(std::string_view title) {
  TitleKey = title;
  LinkText->SetText(Translate(title));
}

void RulebookParagraph::Setup(const RulebookCategory& category) {
  TitleKey = category.TitleLocalizationKey;
  TitleText->GetNode().SetActive(!TitleKey.empty());
  if (!TitleKey.empty()) TitleText->SetText(Translate(TitleKey));
  showAsset(category);
  showText(category);
  // A rule with neither text nor picture, such as a heading with links, hides the whole block.
  ContentBlock->SetActive(!category.DescriptionLocalizationKey.empty() || !category.AssetName.empty());

  for (engine::Node* old : CardsButtonContent->Children()) old->DestroyNow();
  const bool hasCards = category.CategoryCardsType != RulebookCategory::CardsType::Invalid;
  CardsButtonContent->SetActive(hasCards);
  if (hasCards) AddRulebookButton(*CardsButtonContent, category.CategoryCardsType);

  LinksBlock->SetActive(!category.CategoryReferences.empty());
  Links.Show(category.CategoryReferences, [](RulebookLink& link, const std::string& title) { link.Setup(title); });
}

void RulebookParagraph::showAsset(const RulebookCategory& category) {
  const bool isBesideText = !category.DescriptionLocalizationKey.empty();
  // Both holders are emptied, though at most one is used. Otherwise a view that had text before
  // and has none now would keep its old picture on the left.
  for (const auto& [holder, isUsed] :
       {std::pair(LeftAssetContainer, isBesideText), {TopAssetContainer, !isBesideText}}) {
    for (engine::Node* old : holder->Children()) old->DestroyNow();
    holder->SetActive(isUsed && !category.AssetName.empty());
    if (holder->IsSwitchedOn()) AddRulebookAsset(*holder, category);
  }
}

void RulebookParagraph::showText(const RulebookCategory& category) {
  const bool hasText = !category.DescriptionLocalizationKey.empty();
  Description->GetNode().SetActive(hasText);
  if (!hasText) return;
  const bool isStory = category.CategoryDescriptionType == RulebookCategory::DescriptionType::Story;
  const auto& words = Translate(category.DescriptionLocalizationKey);
  Description->SetText(isStory ? fmt::format("<i>{}</i>", words) : words);
  // Colour and alignment are set for both kinds of text, since a label that showed a story before
  // would otherwise keep that look.
  Description->SetColor(isStory ? StoryColor : look::Ink);
  Description->Restyle([&](engine::TextStyle& style) {
    style.Alignment = isStory ? engine::TextAlignment::UpperCenter : engine::TextAlignment::MiddleLeft;
  });
}

void RulebookSubcategory::Setup(const RulebookCategory& category, ScreenSizeType screen) {
  // The class has to be named here, because this Setup hides the one of the base class.
  RulebookParagraph::Setup(category);
  std::vector<const RulebookCategory*> shown;
  for (const RulebookCategory& child : category.Subcategories) {
    if (child.DisplayOnScreen(screen) && child.DisplayOnCurrentPlatform()) shown.push_back(&child);
  }
  Paragraphs.Show(shown, [](RulebookParagraph& view, const RulebookCategory* child) { view.Setup(*child); });
}

}  // namespace game
