/*
 * Shows a number as a row of pictures, one for each digit, and switches spare pictures off. The
 * row is drawn again when the number changes or the component is enabled.
 */
#include "kit/controls/numbers/SpriteNumber_core.h"

#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Node.h"

namespace game {

void SpriteNumber_core::SetNumber(int newNumber) {
  if (newNumber == number) return;
  number = newNumber;
  draw();
}

void SpriteNumber_core::draw() {
  const std::string text = number < 0 ? "" : std::to_string(number);
  if (text.size() > Digits.size()) return;
  const float step = CharacterWidth + Spacing;
  // The row is centred on 0: with a step of 0.6, three digits stand at -0.6, 0 and 0.6.
  const float first = -step * (static_cast<float>(text.size()) - 1) / 2;
  for (size_t i = 0; i < Digits.size(); ++i) {
    if (!Digits[i]) continue;
    auto& node = Digits[i]->GetNode();
    node.SetActive(i < text.size());
    if (i >= text.size()) continue;
    Digits[i]->SetPicture(getDigitForSprite(text[i] - '0'));
    node.GetTransform().SetLocalPosition({first + step * static_cast<float>(i), 0, 0});
  }
}

}  // namespace game
