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

/// Draws a number or a short text with a picture for each letter. What stands in brackets has a colour of its own.
class ImageNumber_Core : public engine::Component {
public:
  /// One for each place, from left to right. A longer text changes nothing.
  std::vector<engine::Ref<engine::PictureView>> NumberImages;
  /// The pictures keep their proportions, and their heights among each other.
  bool AutoWidth = true;
  bool ScaleHeight = true;

  void SetNumber(int newNumber);
  void SetText(std::string_view newText);
  void Clear() { SetText(""); }
  /// -1 while it shows none.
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
  /// The height of a picture that is shown as high as the text.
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
