#pragma once

#include <functional>

#include "engine/interface/ScrollView.h"
#include "game/foundation/Enums.h"
#include "game/learning/rulebook/RulebookParagraph.h"
#include "game/learning/rulebook/RulebookTabs.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

class RulebookCardsWindow;
class ScrollRectEnsureVisible;

/// The rulebook: its chapters in an index, and beside it the one that is read. It opens at the rule that the reader
/// wants to know of.
class RulebookWindow : public MainMenuWindowTemplate_core {
public:
  // Its parts.
  engine::ItemList<RulebookCategoryTab> CategoryTabs;
  engine::Ref<RulebookParagraph> Chapter;
  engine::ItemList<RulebookSubcategory> Subcategories;
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::Ref<ScrollRectEnsureVisible> ContentScrollEnsureVisible, IndexScrollEnsureVisible;
  engine::Ref<CustomInteractabilityButton_core> PreviousCategoryButton, NextCategoryButton;
  engine::Ref<RulebookCardsWindow> CardsWindow;
  engine::Ref<MainMenuWindowTemplate_core> ForumWindow;

  /// At the rule with that title. False if there is none.
  bool Open(std::string_view titleKey);
  void ShowCards(RulebookCategory::CardsType cards);
  void ShowForumTiles();

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  bool isDisplayed(const RulebookCategory& category) const;
  void showIndex();
  void selectChapter(RulebookCategoryTab& tab);
  bool openSectionWhere(const std::function<bool(const RulebookCategory&)>& isWanted, std::string_view titleKey);
  void openSection(RulebookCategoryTab& chapter, std::string_view sectionKey, std::string_view ruleKey);
  void markSection(RulebookSubcategoryTab* tab);
  void turnChapter(int step);
  void markWhatIsRead();
  RulebookCategoryTab* tabOf(const RulebookCategory& chapter) const;
  int currentIndex() const;

  /// Read when the window is first opened.
  RulebookCategory root;
  ScreenSizeType screen = ScreenSizeType::Regular;
  engine::Ref<RulebookCategoryTab> current;
  engine::Ref<RulebookSubcategoryTab> currentSection;
  /// The reader comes back from cards or tiles to the place that he left.
  bool keepsPlace = false;
};

}  // namespace game
