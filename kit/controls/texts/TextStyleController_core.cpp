/*
 * Copies the fields of the shared style to a label, either on creation or when UpdateText is
 * called. Later changes to Style have no effect until the next call.
 */
#include "kit/controls/texts/TextStyleController_core.h"

#include "engine/interface/Label.h"

namespace game {

void TextStyleController_core::OnCreated() {
  auto* label = GetNode().Find<engine::Label>();
  if (label && UpdateTextOnAwake) UpdateText(*label);
}

void TextStyleController_core::UpdateText(engine::Label& textToUpdate) const {
  textToUpdate.Restyle([this](engine::TextStyle& style) {
    style.Font = Style.Font;
    style.Size = Style.FontSize;
    // A label whose LargestSize is 0 keeps it; otherwise the limit follows the new font size.
    if (style.LargestSize > 0) style.LargestSize = Style.FontSize;
    style.Bold = Style.Bold;
    style.Italic = Style.Italic;
    style.LineSpacing = Style.LineSpacing;
    style.ReadsTags = Style.RichText;
    style.OutlineWidth = Style.Thickness;
    style.OutlineColor = Style.OutlineColor;
  });
  textToUpdate.SetColor(Style.Color);
}

}  // namespace game
