#pragma once

#include <vector>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/ItemList.h"
#include "game/learning/rulebook/RulebookCategory.h"

namespace game {

/// A link to another rule.
class RulebookLink : public engine::Element {
public:
  engine::Ref<engine::Label> LinkText;
  engine::Ref<engine::Button> Button;
  std::string TitleKey;

  void Setup(std::string_view title);

protected:
  void OnCreated() override;
};

/// A rule with all that may belong to it: a heading, a picture beside the text or above it, a table of cards and links.
class RulebookParagraph : public engine::Element {
public:
  // The parts of the paragraph, which its builder sets.
  engine::Ref<engine::Label> TitleText;
  engine::Ref<engine::Node> ContentBlock;
  /// Holds the picture beside the text.
  engine::Ref<engine::Node> LeftAssetContainer;
  /// Holds the picture if there is no text.
  engine::Ref<engine::Node> TopAssetContainer;
  engine::Ref<engine::Label> Description;
  engine::Ref<engine::Node> CardsButtonContent;
  engine::Ref<engine::Node> LinksBlock;
  engine::ItemList<RulebookLink> Links;

  std::string TitleKey;

  void Setup(const RulebookCategory& category);

private:
  void showAsset(const RulebookCategory& category);
  void showText(const RulebookCategory& category);
};

/// A section: a rule with further rules below it.
class RulebookSubcategory : public RulebookParagraph {
public:
  engine::ItemList<RulebookParagraph> Paragraphs;

  void Setup(const RulebookCategory& category, ScreenSizeType screen);
};

/// Builds the node of a RulebookSubcategory, which has to stand in a column.
void BuildRulebookSubcategory(engine::Node& node);

}  // namespace game
