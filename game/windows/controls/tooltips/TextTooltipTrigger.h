#pragma once

#include <functional>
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
  /// Shows the tooltip for some seconds, with a further line if there is one, although nothing points at the element.
  /// `isOver` ends that earlier.
  void Explain(std::string furtherLine = {}, std::function<bool()> isOver = {});

  void OnPointerDown(engine::Pointer& pointer) override;
  /// A finger that was held on the element to read its tooltip doesn't also press the element. Whoever presses a
  /// control that can't be used is told why.
  void OnPointerUp(engine::Pointer& pointer) override;

private:
  engine::Routine explain(std::string furtherLine, std::function<bool()> isOver);
  void set(LocalizationValue value, bool withTags) {
    text = std::move(value);
    hasTags = withTags;
  }

  LocalizationValue text;
  bool hasTags = true;
  /// Whether the tooltip was already shown when the pointer went down.
  bool wasShown = false;
  engine::RoutineHandle explaining;
};

}  // namespace game
