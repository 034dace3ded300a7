#pragma once

#include <string_view>

#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/layout/LayoutGroupMaxSize.h"
#include "game/windows/controls/tooltips/TooltipBase.h"

namespace game {

/// The sheet of a tooltip. What is put on it stands below each other.
VerticalLayoutGroupMaxSize_core& AddTooltipSheet(engine::Node& tooltip);

/// Explains an element in a few words.
class TextTooltip : public TooltipBase {
public:
  static TextTooltip& Instance() { return instance<TextTooltip>(build); }

  /// Names of players and texts of servers may look like tags: they are shown as they are, unless the text has tags.
  void Show(std::string_view text, bool hasTags, const glm::vec2& position, const glm::vec2& transformPivot,
            engine::Node& parentObjectTransform);

private:
  static void build(engine::Node& node);

  engine::Ref<TextWithIcon_Core> label;
  engine::Ref<VerticalLayoutGroupMaxSize_core> sheet;
};

}  // namespace game
