#pragma once

#include "game/rules/model/CardData.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

struct RulesDataContainer;

/// What a card does, with the actions that forum tiles add.
std::string DescribeCard(const CardData& card, const RulesDataContainer& rules);

/// Cards of a hand that moves come under a mouse that rests: nobody has asked for them.
bool IsRestingMouse(const engine::Pointer& pointer);

/// Tells it while the pointer rests on the card.
class CardTooltipTrigger : public TooltipTriggerBase {
public:
  CardData Card;
  /// It stands above this one, too: beside a hand that waits it would cover the player's panel.
  engine::Ref<engine::Node> Hand;
  bool Show() override;
  void OnPointerEnter(engine::Pointer& pointer) override;
};

}  // namespace game
