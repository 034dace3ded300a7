#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Tells during the trades of the tile Sextus how many there are and how many are left.
class TradeWindowSextusDescription : public engine::Element {
public:
  void Refresh(int32_t expectedActions, int32_t allActions);
  /// That the player goes on trading after he has confirmed this trade.
  void ShowAfterConfirmText();
  void HideAfterConfirmText();
  /// The player wants more than he has.
  void AnimateWarning();
  void ReturnWarningToNormal();

  // Its parts.
  engine::Ref<TextWithIcon> Description;
  engine::Ref<TextWithIcon> ActionsLeft;
  engine::Ref<TextWithIcon> AfterConfirm;
};

TradeWindowSextusDescription& AddSextusDescription(engine::Node& parent);

}  // namespace game
