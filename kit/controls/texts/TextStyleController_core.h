#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

/// The style that all labels of one kind share. Alignment and wrapping aren't part of it.
struct ScriptableTextStyle {
  std::string Font = "Reading";
  float FontSize = 14;
  bool Bold = false;
  bool Italic = false;
  float LineSpacing = 1;
  bool RichText = false;
  glm::vec4 Color{1};
  /// The width of the outline; 0 for none.
  float Thickness = 0;
  glm::vec4 OutlineColor{0, 0, 0, 1};
};

/// Applies a shared style to the label on the same node.
class TextStyleController_core : public engine::Component {
public:
  ScriptableTextStyle Style;
  bool UpdateTextOnAwake = true;

  void UpdateText(engine::Label& textToUpdate) const;

protected:
  void OnCreated() override;
};

}  // namespace game
