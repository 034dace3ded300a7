#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class PictureView;
}

namespace game {

/// Draws a number or a short text with a picture for each character. Text in brackets has its own colour.
class ImageNumber_Core : public engine::Component {
public:
  /// The pictures for the characters, from left to right. A text with more characters isn't drawn; the old one stays.
  std::vector<engine::Ref<engine::PictureView>> NumberImages;
  /// Whether each picture keeps its proportions (AutoWidth), and whether higher pictures are drawn higher than others
  /// (ScaleHeight).
  bool AutoWidth = true;
  bool ScaleHeight = true;

  void SetNumber(int newNumber);
  void SetText(std::string_view newText);
  void Clear() { SetText(""); }
  /// The number that is shown; -1 for none, or for a text.
  int GetNumber() const { return number; }
  const std::string& GetNumberText() const { return text; }

  void SetDefaultTextSize(float size) { defaultTextSize = size; }
  void SetColors(const glm::vec4& color) { SetColors(color, color); }
  void SetColors(const glm::vec4& standard, const glm::vec4& inBrackets);
  void SetDefaultColor(const glm::vec4& color) { SetColors(color, colorInBrackets); }
  void SetColorInBrackets(const glm::vec4& color) { SetColors(defaultColor, color); }
  void SetAlpha(float alpha);

protected:
  virtual std::string getNumberSpriteName(int digit) = 0;
  virtual std::string getCharSpriteName(char letter) = 0;
  /// The height of a picture, in pixels, that is drawn exactly as high as the text size.
  virtual float getFontSize() { return 42; }

  void OnEnabled() override { draw(); }

private:
  void draw();
  void fitToPicture(engine::PictureView& image);

  int number = -1;
  std::string text;
  glm::vec4 defaultColor{1};
  glm::vec4 colorInBrackets{1};
  float defaultTextSize = 18;
};

}  // namespace game
