#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class TextTooltipTrigger;

/// A card in small: whom it shows, in the colour of its god.
class CardInCardsBank : public engine::Element {
public:
  // Its parts.
  engine::Ref<engine::PictureView> Background, Icon, Gradient;
  engine::Ref<TextTooltipTrigger> Tooltip;

  void Setup(Entity card);
  /// A card that nobody has seen yet, or a place without one.
  void Setup(bool isSecret);
  /// A place for a card that is still to be chosen.
  void Invite();

private:
  void show(std::string_view background, std::string_view tooltipKey);
};

CardInCardsBank& AddCardInCardsBank(engine::Node& row, float width);

}  // namespace game
