#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/ItemList.h"
#include "game/learning/rulebook/RulebookCategory.h"
#include "game/windows/controls/folding/FoldableMenu.h"

namespace game {

/// A section in the index. A click opens it.
class RulebookSubcategoryTab : public engine::Element {
public:
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Graphic> Background;
  engine::Ref<engine::Button> Button;
  /// The arrow and the line of the section that is being read.
  engine::Ref<engine::Node> Mark;
  std::string TitleKey;

  void Setup(std::string_view titleKey);
  void SetSelected(bool selected);

protected:
  void OnCreated() override;
};

/// A chapter in the index. The tab of the chapter that is being read is unfolded and shows its sections.
class RulebookCategoryTab : public engine::Element {
public:
  // The parts of the tab, which its builder sets.
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Button> Header;
  /// The line below the title. Hidden while the tab is folded.
  engine::Ref<engine::Graphic> Line;
  engine::Ref<game::FoldableMenu> FoldableMenu;
  engine::ItemList<RulebookSubcategoryTab> SubcategoryTabs;

  std::string TitleKey;
  void Setup(const RulebookCategory& category);
  void Select();
  void Unselect();
  RulebookSubcategoryTab* FindSubcategoryTab(std::string_view titleKey) const;

protected:
  void OnCreated() override;
};

}  // namespace game
