/*
 * Drives the layers of a control for its owner, which passes in its node and whether it is
 * available. Availability sets the look at rest, showPointer fades towards or away from the hover
 * look, and hidePointer drops that look at once. While isGlowForced is set, showPointer changes
 * the scale but not the layers.
 */
#include "game/windows/controls/buttons/ControlLayers.h"

#include "engine/motion/Motion.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

constexpr double AnimationTime = 0.2;
constexpr float GlowAlpha = 0.74f;
constexpr float GlowingTextureAlpha = 0.4f;
constexpr float BrightAlpha = 0.5f;
constexpr float UnavailableBrightAlpha = 0.2f;

void setAlpha(const engine::Ref<engine::Graphic>& graphic, float alpha) {
  if (graphic) graphic->SetAlpha(alpha);
}

}  // namespace

void ControlLayers::showAvailability(bool available) {
  if (NonInteractablilityBahaviorType == CustomNonInteractablilityBahaviorType::ReduceAlpha) showAlphas(available);
  if (NonInteractablilityBahaviorType == CustomNonInteractablilityBahaviorType::ReduceIconAlpha) {
    setAlpha(Icon, available ? 1 : DisabledAlpha);
  }
  for (const auto& background : AdditionalBackgrounds) {
    setAlpha(background, available ? BackgroundEnabledAlpha : DisabledAlpha);
  }
}

void ControlLayers::showWhole(bool available) {
  // Fades the control as a whole, in contrast to showAlphas, which sets each layer. Flat is active
  // only while the control is unavailable.
  if (Whole) Whole->SetAlpha(available ? 1 : WholeDisabledAlpha);
  if (Flat) Flat->GetNode().SetActive(!available);
  if (Caption) Caption->SetColor(available ? CaptionColor : FlatCaptionColor);
}

void ControlLayers::showAlphas(bool available) {
  SetLayer(Shadow, available ? ShadowEnabledAlpha : 0);
  SetLayer(Overlay, available ? 0 : OverlayAlpha);
  setAlpha(Background, available ? BackgroundEnabledAlpha : DisabledAlpha);
  setTextAlpha(1);
  if (!Bright) return;
  // Black at 0.2 darkens an unavailable control. An available one gets white at alpha 0, ready to
  // be faded in by showPointer.
  Bright->SetColor(available ? glm::vec4(1, 1, 1, 0) : glm::vec4(0, 0, 0, UnavailableBrightAlpha));
  if (available) SetLayer(Bright, 0);
}

void ControlLayers::showPointer(engine::Node& node, bool isOver, bool available) {
  // Set on leaving too, since the fades back may still be running when hidePointer is called.
  wasPointedAt = true;
  if (ExpandOnHover) ScaleTo(node, isOver ? BiggerSize : 1, AnimationTime);
  if (isGlowForced) return;
  FadeLayer(Glow, isOver ? GlowAlpha : 0, AnimationTime);
  FadeLayer(Texture, isOver ? GlowingTextureAlpha : 1, AnimationTime);
  // Fading out is done in both cases, but fading in only when available, as Bright may be black
  // otherwise.
  if (!isOver || available) FadeLayer(Bright, isOver ? BrightAlpha : 0, AnimationTime);
}

void ControlLayers::hidePointer(engine::Node& node) {
  // Does nothing unless showPointer has run since the last call. Motions stop first, so that none
  // changes the scale after its reset.
  if (!std::exchange(wasPointedAt, false)) return;
  engine::StopMotions(node);
  node.GetTransform().SetLocalScale(glm::vec3(1));
  SetLayer(Glow, 0);
  SetLayer(Texture, 1);
  SetLayer(Bright, 0);
}

void ControlLayers::forceGlow(bool glows, bool available) {
  isGlowForced = glows;
  FadeLayer(Glow, glows ? GlowAlpha : 0, AnimationTime);
  FadeLayer(Texture, glows ? GlowingTextureAlpha : 0, AnimationTime);
  if (available) FadeLayer(Bright, glows ? BrightAlpha : 0, AnimationTime);
}

void ControlLayers::setTextAlpha(float alpha) {
  if (Text) Text->SetAlpha(alpha);
  setAlpha(Underline, alpha);
}

}  // namespace game
