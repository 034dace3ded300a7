/*
 * Spreads a text over a row of picture views, one for each character. Changes of text or colour
 * are stored first and then drawn by draw, which goes through the whole row, asks the derived
 * class for picture names and fits the sizes. The text is what gets drawn; the number beside it
 * serves GetNumber and spares needless redraws.
 */
#include "kit/controls/numbers/ImageNumber_Core.h"

#include "engine/graphics/Picture.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Rectangle.h"

namespace game {

void ImageNumber_Core::SetNumber(int newNumber) {
  if (newNumber == number) return;
  SetText(newNumber == -1 ? "" : std::to_string(newNumber));
  // Stored after SetText, which resets it to -1.
  number = newNumber;
}

void ImageNumber_Core::SetText(std::string_view newText) {
  number = -1;
  text = newText;
  draw();
}

void ImageNumber_Core::SetColors(const glm::vec4& standard, const glm::vec4& inBrackets) {
  defaultColor = standard;
  colorInBrackets = inBrackets;
  draw();
}

void ImageNumber_Core::SetAlpha(float alpha) {
  SetColors(glm::vec4(glm::vec3(defaultColor), alpha), glm::vec4(glm::vec3(colorInBrackets), alpha));
}

void ImageNumber_Core::draw() {
  if (text.size() > NumberImages.size()) return;
  bool isInBrackets = false;
  for (size_t i = 0; i < NumberImages.size(); ++i) {
    if (!NumberImages[i]) continue;
    auto& image = *NumberImages[i];
    image.GetNode().SetActive(i < text.size());
    if (i >= text.size()) continue;

    const char letter = text[i];
    // Set before the colour is chosen and cleared after it, so the brackets share the inner
    // colour: in 5(+2), all but the 5 get it.
    if (letter == '(') isInBrackets = true;
    const bool isDigit = letter >= '0' && letter <= '9';
    const std::string picture = isDigit ? getNumberSpriteName(letter - '0') : getCharSpriteName(letter);
    if (!picture.empty()) image.SetPicture(picture);
    fitToPicture(image);
    image.SetColor(isInBrackets ? colorInBrackets : defaultColor);
    if (letter == ')') isInBrackets = false;
  }
}

void ImageNumber_Core::fitToPicture(engine::PictureView& image) {
  const auto* picture = image.GetPicture();
  if (!picture || picture->Size.y <= 0) return;
  auto& rectangle = engine::Rectangle::Of(image.GetNode());
  // With a font size of 42 and a text size of 18, a picture 21 pixels high becomes 9 high. The
  // height comes first because the width is derived from it.
  if (ScaleHeight) rectangle.SetHeight(picture->Size.y / getFontSize() * defaultTextSize);
  if (AutoWidth) rectangle.SetWidth(picture->Size.x / picture->Size.y * rectangle.Height());
}

}  // namespace game
