#pragma once

#include <string_view>

#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/layout/LayoutGroupMaxSize.h"
#include "game/windows/controls/tooltips/TooltipBase.h"

namespace game {

/// Adds the background of a tooltip. It is a column for the contents.
VerticalLayoutGroupMaxSize_core& AddTooltipSheet(engine::Node& tooltip);

/// A tooltip with a text.
class TextTooltip : public TooltipBase {
public:
  static TextTooltip& Instance() { return instance<TextTooltip>(build); }

  /// Shows the text beside the element of the trigger. `hasTags` says whether tags in the text are interpreted, such as
  /// those for pictures. It has to be false for names of players and texts of servers, which are then shown as they
  /// are.
  void Show(std::string_view text, bool hasTags, const TooltipTriggerBase& trigger, double delay = -1);

private:
  static void build(engine::Node& node);

  engine::Ref<TextWithIcon_Core> label;
  engine::Ref<VerticalLayoutGroupMaxSize_core> sheet;
};

}  // namespace game
