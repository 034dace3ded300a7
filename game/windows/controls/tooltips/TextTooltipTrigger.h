#pragma once

#include <string>

#include "game/localization/Localize.h"
#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

namespace game {

/// Shows a text as the tooltip of its element.
class TextTooltipTrigger : public TooltipTriggerBase {
public:
  /// Raised right before the tooltip is shown. Subscribers may still set another text.
  engine::Event<void()> OnShow;

  void SetLocalizationKey(std::string newLocalizationKey) { set({std::move(newLocalizationKey), true}, true); }
  /// Sets a text without tags. A part of the text that looks like a tag is shown as it is.
  void SetMessage(std::string message) { set({std::move(message), false}, false); }
  /// Sets a text whose tags are read, such as those for pictures.
  void SetTaggedMessage(std::string message) { set({std::move(message), false}, true); }

  bool Show() override;
  /// Shows the tooltip at once, with a further line if there is one, although nothing points at the element.
  void ShowWith(const std::string& furtherLine);

  void OnPointerDown(engine::Pointer& pointer) override;
  /// A finger that was held on the element to read its tooltip doesn't also press the element.
  void OnPointerUp(engine::Pointer& pointer) override;

private:
  void set(LocalizationValue value, bool withTags) {
    text = std::move(value);
    hasTags = withTags;
  }

  LocalizationValue text;
  bool hasTags = true;
  /// Whether the tooltip was already shown when the pointer went down.
  bool wasShown = false;
};

}  // namespace game
