#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class TextTooltipTrigger;

/// A small picture of a card: the icon of its personality, on the colour of its god.
class CardInCardsBank : public engine::Element {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::PictureView> Background, Icon, Gradient;
  engine::Ref<TextTooltipTrigger> Tooltip;

  void Setup(Entity card);
  /// Shows a card that is still hidden, or an empty place.
  void Setup(bool isSecret);
  /// Shows a place for a card that the player still has to choose.
  void Invite();

private:
  void show(std::string_view background, std::string_view tooltipKey);
};

CardInCardsBank& AddCardInCardsBank(engine::Node& row, float width);

}  // namespace game
