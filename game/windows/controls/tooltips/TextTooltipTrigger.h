#pragma once

#include <string>

#include "game/localization/Localize.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

/// Explains its element with a text.
class TextTooltipTrigger : public TooltipTriggerBase {
public:
  /// The last chance to say something else.
  engine::Event<void()> OnShow;

  void SetLocalizationKey(std::string newLocalizationKey) { set({std::move(newLocalizationKey), true}, true); }
  /// Exactly these letters.
  void SetMessage(std::string message) { set({std::move(message), false}, false); }
  /// With pictures and other tags, as texts of the game have them.
  void SetTaggedMessage(std::string message) { set({std::move(message), false}, true); }

  bool Show() override;

private:
  void set(LocalizationValue value, bool withTags) {
    text = std::move(value);
    hasTags = withTags;
  }

  LocalizationValue text;
  bool hasTags = true;
};

}  // namespace game
