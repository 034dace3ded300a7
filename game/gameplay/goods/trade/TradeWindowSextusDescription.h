#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Texts for the trades of the forum tile Sextus: how many there are, and how many are left.
class TradeWindowSextusDescription : public engine::Element {
public:
  void Refresh(int32_t expectedActions, int32_t allActions);
  /// Shows that further trades follow when the player has confirmed the current one.
  void ShowAfterConfirmText();
  void HideAfterConfirmText();
  /// Highlights the number of trades that are left, because the player has tried to make more.
  void AnimateWarning();
  void ReturnWarningToNormal();

  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> Description;
  engine::Ref<TextWithIcon> ActionsLeft;
  engine::Ref<TextWithIcon> AfterConfirm;
};

TradeWindowSextusDescription& AddSextusDescription(engine::Node& parent);

}  // namespace game
