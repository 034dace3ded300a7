#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

/// How all labels of one kind look. Where their text stands and how it breaks is up to each of them.
struct ScriptableTextStyle {
  std::string Font = "Reading";
  float FontSize = 14;
  bool Bold = false;
  bool Italic = false;
  float LineSpacing = 1;
  bool RichText = false;
  glm::vec4 Color{1};
  /// None at 0.
  float Thickness = 0;
  glm::vec4 OutlineColor{0, 0, 0, 1};
};

/// Gives the label beside it a style that it shares with others.
class TextStyleController_core : public engine::Component {
public:
  ScriptableTextStyle Style;
  bool UpdateTextOnAwake = true;

  void UpdateText(engine::Label& textToUpdate) const;

protected:
  void OnCreated() override;
};

}  // namespace game
