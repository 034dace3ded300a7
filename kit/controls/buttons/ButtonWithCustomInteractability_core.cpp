/*
 * Shows through colours and layers whether a button is available, hovered or pressed.
 * SetCustomInteractable and the enter and exit handlers keep two flags, which are handed to the
 * inherited functions that light the layers. A press replaces that light with pressed colours, and
 * the release restores the normal colours before it lights a hovered button again.
 */
#include "kit/controls/buttons/ButtonWithCustomInteractability_core.h"

#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

// Texture tints the layer of the same name, while Normal and Clicked colour the background after a
// release and during a press.
struct TypeColors {
  glm::vec4 Texture;
  glm::vec4 Normal;
  glm::vec4 Clicked;
};

/// The colours, by ButtonWithCustomInteractablilityType.
constexpr TypeColors ColorsByType[] = {
    {ColorExtender::FromBytes(168, 148, 134), glm::vec4(1), ColorExtender::FromBytes(204, 204, 204)},
    {ColorExtender::FromBytes(77, 82, 11), ColorExtender::FromBytes(162, 191, 34),
     ColorExtender::FromBytes(65, 80, 12)},
    {ColorExtender::FromBytes(124, 50, 17), ColorExtender::FromBytes(202, 93, 46),
     ColorExtender::FromBytes(153, 68, 38)},
};

// The type serves as the index, so the rows must keep the order of the enum: Green has the value 1
// and gets the second row. A new type needs a row at the same place.
const TypeColors& colorsOf(ButtonWithCustomInteractablilityType type) {
  return ColorsByType[static_cast<size_t>(type)];
}

}  // namespace

void ButtonWithCustomInteractability_core::SetCustomInteractable(bool value) {
  customInteractable = value;
  if (auto* sound = GetNode().Find<PlaySoundOnClick>()) sound->Replace(value ? "" : InactiveSound);
  // Only the colour changes, and the layer keeps its current alpha. ButtonType is a plain field,
  // so a new type shows here only after another call of this method.
  if (Texture) Texture->SetColor(ColorExtender::ModifyAlpha(colorsOf(ButtonType).Texture, Texture->Alpha()));
  if (NonInteractablilityBahaviorType == CustomNonInteractablilityBahaviorType::SetDisableColor) {
    setBackground(value ? Colors().Normal : Colors().Disabled);
  }
  showAvailability(value);
}

void ButtonWithCustomInteractability_core::SetText(std::string_view newText) {
  if (Text) Text->SetText(newText);
}

std::string ButtonWithCustomInteractability_core::GetText() const {
  return Text ? Text->Text() : std::string();
}

void ButtonWithCustomInteractability_core::SetGlow(bool isGlow) {
  forceGlow(isGlow, customInteractable);
}

void ButtonWithCustomInteractability_core::OnPointerEnter(engine::Pointer&) {
  isHovered = true;
  showPointer(GetNode(), true, customInteractable);
}

void ButtonWithCustomInteractability_core::OnPointerExit(engine::Pointer&) {
  isHovered = false;
  showPointer(GetNode(), false, customInteractable);
}

void ButtonWithCustomInteractability_core::OnPointerDown(engine::Pointer& pointer) {
  // An unavailable button keeps its look while it is pressed.
  if (!customInteractable || !pointer.IsPrimary()) return;
  SetLayer(Glow, 0);
  SetLayer(Bright, 0);
  setBackground(colorsOf(ButtonType).Clicked);
  setTextAlpha(DisableText);
}

void ButtonWithCustomInteractability_core::OnPointerUp(engine::Pointer& pointer) {
  if (!pointer.IsPrimary()) return;
  if (customInteractable) {
    setBackground(colorsOf(ButtonType).Normal);
    setTextAlpha(1);
  }
  // If the pointer left during the press, isHovered is already false and a release elsewhere
  // doesn't light the button.
  if (isHovered) showPointer(GetNode(), true, customInteractable);
}

void ButtonWithCustomInteractability_core::OnDisabled() {
  // Hovering ends here without waiting for OnPointerExit, so the button doesn't count as hovered
  // when it is enabled again.
  isHovered = false;
  hidePointer(GetNode());
  ButtonWithGraphicsContent::OnDisabled();
}

void ButtonWithCustomInteractability_core::setBackground(const glm::vec4& color) {
  if (Background) Background->SetColor(color);
}

}  // namespace game
