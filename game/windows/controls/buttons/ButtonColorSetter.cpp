/*
 * Colours the picture, texture and text of a button, either from a fixed scheme for its kind or
 * with colours from the caller. Parts that aren't set are skipped.
 */
#include "game/windows/controls/buttons/ButtonColorSetter.h"

#include "game/windows/look/Look.h"

namespace game {

namespace {

struct Scheme {
  std::string_view Picture;
  glm::vec4 Texture;
  glm::vec4 Text;
};

constexpr glm::vec4 OnColor = ColorExtender::FromBytes(249, 236, 202);

/// The look of each kind of button, in the order of ButtonColor.
constexpr Scheme Schemes[] = {
    {"button", ColorExtender::FromBytes(168, 148, 134), look::Ink},
    {"button_terracotta", ColorExtender::FromBytes(124, 50, 17), OnColor},
    {"button_laurel", ColorExtender::FromBytes(77, 82, 11), OnColor},
};

}  // namespace

void ButtonColorSetter::SetButtonColor(ButtonColor color) {
  // The value of the enum is the index: Red is 1 and gives "button_terracotta". Keep both in the
  // same order.
  const Scheme& scheme = Schemes[static_cast<size_t>(color)];
  if (ButtonImage) ButtonImage->SetPicture(scheme.Picture);
  // Each kind has a picture of its own, so the picture gets plain white, which also clears a
  // colour from an earlier SetColor.
  SetColor(glm::vec4(1), scheme.Texture, scheme.Text);
}

void ButtonColorSetter::SetColor(const glm::vec4& buttonColor, const glm::vec4& textureColor,
                                 const glm::vec4& textColor) {
  if (ButtonImage) ButtonImage->SetColor(buttonColor);
  if (ButtonTexture) ButtonTexture->SetColor(textureColor);
  if (ButtonText) ButtonText->SetColor(textColor);
}

}  // namespace game
