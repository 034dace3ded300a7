#include "kit/controls/effects/MenuElementColorChanger.h"

#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

/// The colours, by MenuElementColors.
constexpr glm::vec4 ElementColors[] = {
    glm::vec4(1),
    ColorExtender::FromBytes(0x4a, 0x6e, 0xa3),
    ColorExtender::FromBytes(0x52, 0x74, 0x31),
    ColorExtender::FromBytes(0x85, 0x5f, 0x43),
    ColorExtender::FromBytes(0x81, 0x38, 0x2a),
    ColorExtender::FromBytes(0xff, 0xff, 0xff, 0),
    ColorExtender::FromBytes(0xb8, 0xaa, 0xaa),
};

}  // namespace

void MenuElementColorChanger::ChangeElementColor(MenuElementColors elementColor) {
  ElementColor = elementColor;
  if (!Image) Image = GetNode().Find<engine::Graphic>();
  if (Image) Image->SetColor(ElementColors[static_cast<size_t>(elementColor)]);
}

}  // namespace game
