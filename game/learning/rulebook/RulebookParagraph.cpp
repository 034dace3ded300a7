#include "game/learning/rulebook/RulebookParagraph.h"

#include <fmt/format.h>

#include "game/learning/rulebook/RulebookAssets.h"
#include "game/learning/rulebook/RulebookCardTables.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/manager/ViewController.h"

namespace game {

namespace {

bool isStory(const RulebookCategory& category) {
  return category.CategoryDescriptionType == RulebookCategory::DescriptionType::Story;
}

}  // namespace

/// A click opens the linked rule, in a window of a game as well as in the rulebook.
void RulebookLink::OnCreated() {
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
  LinkText->SetText(LanguageManager::GetLocalized(title));
}

void RulebookParagraph::Setup(const RulebookCategory& category, const RulebookCategory* story) {
  TitleKey = (story ? *story : category).TitleLocalizationKey;
  TitleText->GetNode().SetActive(!TitleKey.empty());
  if (!TitleKey.empty()) TitleText->SetText(LanguageManager::GetLocalized(TitleKey));
  showAsset(category);
  showText(category, story);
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
  for (const auto& [holder, isUsed] :
       {std::pair(LeftAssetContainer, isBesideText), {TopAssetContainer, !isBesideText}}) {
    for (engine::Node* old : holder->Children()) old->DestroyNow();
    holder->SetActive(isUsed && !category.AssetName.empty());
    if (holder->IsSwitchedOn()) AddRulebookAsset(*holder, category);
  }
}

void RulebookParagraph::showText(const RulebookCategory& category, const RulebookCategory* story) {
  const bool hasText = !category.DescriptionLocalizationKey.empty();
  Description->GetNode().SetActive(hasText);
  if (!hasText) return;
  std::string text;
  const auto tell = [&](const RulebookCategory& told) {
    const auto& words = LanguageManager::GetLocalized(told.DescriptionLocalizationKey);
    text += isStory(told) ? fmt::format("<i>{}</i>", words) : words;
  };
  if (story) {
    tell(*story);
    text += "\n";
  }
  tell(category);
  Description->SetText(text);
}

void RulebookSubcategory::Setup(const RulebookCategory& category, ScreenSizeType screen) {
  RulebookParagraph::Setup(category);
  std::vector<const RulebookCategory*> shown;
  for (const RulebookCategory& child : category.Subcategories) {
    if (child.DisplayOnScreen(screen) && child.DisplayOnCurrentPlatform()) shown.push_back(&child);
  }
  // A story and the untitled rule after it are one paragraph.
  struct Told {
    const RulebookCategory* Rule;
    const RulebookCategory* Story;
  };
  std::vector<Told> paragraphs;
  for (const RulebookCategory* child : shown) {
    const bool follows = !paragraphs.empty() && !paragraphs.back().Story && isStory(*paragraphs.back().Rule) &&
                         child->TitleLocalizationKey.empty() && !child->DescriptionLocalizationKey.empty();
    if (follows) {
      paragraphs.back() = {child, paragraphs.back().Rule};
    } else {
      paragraphs.push_back({child, nullptr});
    }
  }
  Paragraphs.Show(paragraphs, [](RulebookParagraph& view, const Told& told) { view.Setup(*told.Rule, told.Story); });
}

}  // namespace game
