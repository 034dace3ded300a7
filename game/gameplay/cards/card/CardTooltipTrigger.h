#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardData.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

struct RulesDataContainer;

/// The paragraphs of a card's description: what it does, including the actions that forum tiles add.
std::vector<std::string> LinesAbout(const CardData& card, const RulesDataContainer& rules);

/// Whether a pointer is over a card without pointing at it: a mouse that hasn't moved, because the card has slid under
/// it, or a pointer that drags the board. Cards must not react to it.
bool IsPassingBy(const engine::Pointer& pointer);

/// Shows the description of a card as its tooltip.
class CardTooltipTrigger : public TooltipTriggerBase {
public:
  CardData Card;
  /// The hand that contains the card. The tooltip is shown above the whole hand, because beside a lowered hand it would
  /// cover the player's panel.
  engine::Ref<engine::Node> Hand;
  bool Show() override;
  PositionParameters getPositionParameters() const override;
  void OnPointerEnter(engine::Pointer& pointer) override;
};

}  // namespace game
