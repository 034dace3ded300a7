#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// Colours a button by what it does: something good, harm, or neither.
class ButtonColorSetter : public engine::Component {
public:
  enum class ButtonColor : int32_t { Normal, Red, Green };

  engine::Ref<engine::PictureView> ButtonImage;
  engine::Ref<engine::Graphic> ButtonTexture;
  engine::Ref<engine::Graphic> ButtonText;

  void SetButtonColor(ButtonColor color);
  void SetColor(const glm::vec4& buttonColor, const glm::vec4& textureColor, const glm::vec4& textColor);
};

}  // namespace game
