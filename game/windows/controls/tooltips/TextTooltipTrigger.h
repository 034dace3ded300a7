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

  void SetLocalizationKey(std::string newLocalizationKey) { text = {std::move(newLocalizationKey), true}; }
  /// Exactly these letters.
  void SetMessage(std::string message) { text = {std::move(message), false}; }

  bool Show() override;

private:
  LocalizationValue text;
};

}  // namespace game
