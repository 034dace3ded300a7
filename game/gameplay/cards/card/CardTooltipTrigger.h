#pragma once

#include "game/rules/model/CardData.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

struct RulesDataContainer;

/// What a card does, with the actions that forum tiles add.
std::string DescribeCard(const CardData& card, const RulesDataContainer& rules);

/// Tells it while the pointer rests on the card.
class CardTooltipTrigger : public TooltipTriggerBase {
public:
  CardData Card;
  bool Show() override;
};

}  // namespace game
