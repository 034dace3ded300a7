/*
 * Sets how the label on the same node treats text that is too long, and passes new text either to
 * that label or, as a key, to a Localize.
 */
#include "kit/controls/texts/TextWrapper_Core.h"

#include "engine/interface/Label.h"
#include "game/localization/Localize.h"

namespace game {

void TextWrapper_Core::SetMode(WrappingMode newWrappingMode) {
  // The mode is stored even if there is no label, so CurrentMode still returns it.
  wrappingMode = newWrappingMode;
  auto* label = GetNode().Find<engine::Label>();
  if (!label) return;
  label->Restyle([&](engine::TextStyle& style) {
    const bool shortens = wrappingMode == WrappingMode::WIDTH_WRAPP;
    style.Wraps = false;
    style.Overflow = shortens ? engine::TextOverflow::Ellipsis : engine::TextOverflow::Show;
  });
}

void TextWrapper_Core::SetText(std::string_view newText, bool isLocalizationKey) {
  if (isLocalizationKey) {
    // A missing Localize is added on the first key; later calls find and reuse it.
    auto* localize = GetNode().Find<Localize>();
    (localize ? *localize : GetNode().Add<Localize>()).SetKey(newText);
  } else if (auto* label = GetNode().Find<engine::Label>()) {
    label->SetPlainText(newText);
  }
}

}  // namespace game
