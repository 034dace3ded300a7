/*
 * Shows the state of a button in its layers: availability, pointer, press and a forced glow. Three
 * flags steer this. customInteractable picks the look at rest, isHovered remembers the pointer for
 * a later release or disabling, and isGlowForced keeps enter and exit from touching the glowing
 * layers. Enter and exit fade the layers over AnimationTime, while a press and disabling set them
 * at once.
 */
#include "game/windows/controls/ButtonWithCustomInteractability_core.h"

#include "engine/motion/Motion.h"
#include "game/windows/controls/ColorExtender.h"
#include "game/windows/controls/Fading.h"
#include "game/windows/controls/PlaySoundOnClick.h"

namespace game {

namespace {

constexpr double AnimationTime = 0.2;
constexpr float GlowAlpha = 0.74f;
constexpr float TextureAlpha = 0.4f;
constexpr float BrightAlpha = 0.5f;
constexpr float UnavailableBrightAlpha = 0.2f;

struct TypeColors {
  glm::vec4 Texture;
  glm::vec4 Normal;
  glm::vec4 Clicked;
};

/// By ButtonWithCustomInteractablilityType.
constexpr TypeColors ColorsByType[] = {
    {ColorExtender::FromBytes(168, 148, 134), glm::vec4(1), ColorExtender::FromBytes(204, 204, 204)},
    {ColorExtender::FromBytes(77, 82, 11), ColorExtender::FromBytes(162, 191, 34),
     ColorExtender::FromBytes(65, 80, 12)},
    {ColorExtender::FromBytes(124, 50, 17), ColorExtender::FromBytes(202, 93, 46),
     ColorExtender::FromBytes(153, 68, 38)},
};

// The value of the enum is the index, so Green, which is 1, gives the second entry. A new type
// needs an entry at the same position, or this reads past the array.
const TypeColors& colorsOf(ButtonWithCustomInteractablilityType type) {
  return ColorsByType[static_cast<size_t>(type)];
}

void setAlpha(const engine::Ref<engine::Graphic>& graphic, float alpha) {
  if (graphic) graphic->SetAlpha(alpha);
}

}  // namespace

// The flag is set first because showAvailability reads it. An unavailable button can still be
// clicked, so its click sound is replaced by InactiveSound.
void ButtonWithCustomInteractability_core::SetCustomInteractable(bool value) {
  customInteractable = value;
  if (auto* sound = GetNode().Find<PlaySoundOnClick>()) sound->Replace(value ? "" : InactiveSound);
  showAvailability();
}

void ButtonWithCustomInteractability_core::SetText(std::string_view newText) {
  if (Text) Text->SetText(newText);
}

std::string ButtonWithCustomInteractability_core::GetText() const {
  return Text ? Text->Text() : std::string();
}

void ButtonWithCustomInteractability_core::SetGlow(bool isGlow) {
  isGlowForced = isGlow;
  FadeLayer(Glow, isGlow ? GlowAlpha : 0, AnimationTime);
  FadeLayer(Texture, isGlow ? TextureAlpha : 0, AnimationTime);
  // On an unavailable button Bright serves as the dark tint from showAlphas, so the glow leaves it
  // alone.
  if (customInteractable) FadeLayer(Bright, isGlow ? BrightAlpha : 0, AnimationTime);
}

void ButtonWithCustomInteractability_core::showAvailability() {
  // Only the colour is renewed. The texture keeps the alpha it has now, so a change of
  // availability doesn't undo a hover or a glow.
  if (Texture) Texture->SetColor(ColorExtender::ModifyAlpha(colorsOf(ButtonType).Texture, Texture->Alpha()));
  switch (NonInteractablilityBahaviorType) {
    case CustomNonInteractablilityBahaviorType::ReduceAlpha:
      showAlphas();
      break;
    case CustomNonInteractablilityBahaviorType::ReduceIconAlpha:
      setAlpha(Icon, customInteractable ? 1 : DisabledAlpha);
      break;
    case CustomNonInteractablilityBahaviorType::SetDisableColor:
      if (Background) Background->SetColor(customInteractable ? Colors().Normal : Colors().Disabled);
      break;
    case CustomNonInteractablilityBahaviorType::None:
      break;
  }
  for (const auto& background : AdditionalBackgrounds) {
    setAlpha(background, customInteractable ? BackgroundEnabledAlpha : DisabledAlpha);
  }
}

// With the default alphas, an available button has its shadow at 0.5, no overlay and its
// background at 1. An unavailable one has no shadow, and both overlay and background at 0.6.
void ButtonWithCustomInteractability_core::showAlphas() {
  SetLayer(Shadow, customInteractable ? ShadowEnabledAlpha : 0);
  SetLayer(Overlay, customInteractable ? 0 : OverlayAlpha);
  setAlpha(Background, customInteractable ? BackgroundEnabledAlpha : DisabledAlpha);
  // A press dims the text, and OnPointerUp restores it only while the button is available. This
  // brings it back if the button becomes unavailable while it is held.
  setTextAlpha(1);
  if (!Bright) return;
  // Bright has two roles: white and unseen until the pointer comes, or black at 0.2 to darken an
  // unavailable button. Fading it in as for a hover would deepen that black to 0.5, hence the
  // check in showHover.
  Bright->SetColor(customInteractable ? glm::vec4(1, 1, 1, 0) : glm::vec4(0, 0, 0, UnavailableBrightAlpha));
  if (customInteractable) SetLayer(Bright, 0);
}

void ButtonWithCustomInteractability_core::OnPointerEnter(engine::Pointer&) {
  isHovered = true;
  showHover();
}

void ButtonWithCustomInteractability_core::showHover() {
  if (ExpandOnHover) ScaleTo(GetNode(), BiggerSize, AnimationTime);
  // The scale above follows the pointer even under a forced glow; only the layers below are left
  // as they are.
  if (isGlowForced) return;
  FadeLayer(Glow, GlowAlpha, AnimationTime);
  FadeLayer(Texture, TextureAlpha, AnimationTime);
  if (customInteractable) FadeLayer(Bright, BrightAlpha, AnimationTime);
}

void ButtonWithCustomInteractability_core::OnPointerExit(engine::Pointer&) {
  isHovered = false;
  if (ExpandOnHover) ScaleTo(GetNode(), 1, AnimationTime);
  if (isGlowForced) return;
  FadeLayer(Glow, 0, AnimationTime);
  FadeLayer(Texture, 1, AnimationTime);
  FadeLayer(Bright, 0, AnimationTime);
}

void ButtonWithCustomInteractability_core::OnPointerDown(engine::Pointer& pointer) {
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
  // The press took Glow and Bright away, so a release goes through showHover again, but not once
  // the pointer has left.
  if (isHovered) showHover();
}

void ButtonWithCustomInteractability_core::OnDisabled() {
  // The exchange clears the flag, so a later enter starts afresh. Motions are stopped before the
  // scale is reset, or a running ScaleTo could move it away from 1 again.
  if (std::exchange(isHovered, false)) {
    engine::StopMotions(GetNode());
    GetTransform().SetLocalScale(glm::vec3(1));
    SetLayer(Glow, 0);
    SetLayer(Texture, 1);
    SetLayer(Bright, 0);
  }
  ButtonWithGraphicsContent::OnDisabled();
}

void ButtonWithCustomInteractability_core::setTextAlpha(float alpha) {
  if (Text) Text->SetAlpha(alpha);
  setAlpha(Underline, alpha);
}

void ButtonWithCustomInteractability_core::setBackground(const glm::vec4& color) {
  if (Background) Background->SetColor(color);
}

}  // namespace game
