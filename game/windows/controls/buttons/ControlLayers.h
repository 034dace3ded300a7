#pragma once

#include <cstdint>
#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"

namespace game {

/// How a control shows that it is not available.
// Misspelt: CustomNonInteractabilityBehaviorType.
enum class CustomNonInteractablilityBahaviorType : int32_t { ReduceAlpha, ReduceIconAlpha, SetDisableColor, None };

/// The graphics of a large control, and how they show its state: they glow under the pointer, and fade while the
/// control is unavailable. Each graphic may be missing.
struct ControlLayers {
  engine::Ref<engine::Graphic> Shadow;
  engine::Ref<engine::Graphic> Background;
  std::vector<engine::Ref<engine::Graphic>> AdditionalBackgrounds;
  /// The graphic that covers the control while it is unavailable.
  engine::Ref<engine::Graphic> Overlay;
  engine::Ref<engine::Graphic> Glow;
  engine::Ref<engine::Graphic> Texture;
  engine::Ref<engine::Graphic> Bright;
  engine::Ref<engine::Graphic> Icon;
  engine::Ref<engine::Label> Text;
  engine::Ref<engine::Graphic> Underline;
  /// The group of all graphics of the control. It fades to WholeDisabledAlpha while the control is unavailable.
  engine::Ref<engine::ElementGroup> Whole;
  /// The background of an unavailable control.
  engine::Ref<engine::Graphic> Flat;
  /// The text on the control: in CaptionColor, or in FlatCaptionColor while the control is unavailable.
  engine::Ref<engine::Label> Caption;
  glm::vec4 CaptionColor{1}, FlatCaptionColor{1};

  CustomNonInteractablilityBahaviorType NonInteractablilityBahaviorType =
      CustomNonInteractablilityBahaviorType::ReduceAlpha;
  bool ExpandOnHover = true;
  float DisabledAlpha = 0.6f;
  float WholeDisabledAlpha = 0.9f;
  float ShadowEnabledAlpha = 0.5f;
  float OverlayAlpha = 0.6f;
  float BackgroundEnabledAlpha = 1;
  float BiggerSize = 1.08f;

protected:
  void showAvailability(bool available);
  void showWhole(bool available);
  /// Animates the arrival or the departure of the pointer. `node` is that of the control.
  void showPointer(engine::Node& node, bool isOver, bool available);
  /// Ends what showPointer began, without an animation. Does nothing if showPointer wasn't called before.
  void hidePointer(engine::Node& node);
  /// Switches on or off a glow that doesn't depend on the pointer.
  void forceGlow(bool glows, bool available);
  void setTextAlpha(float alpha);

private:
  void showAlphas(bool available);

  /// Whether showPointer was called since the last hidePointer.
  bool wasPointedAt = false;
  bool isGlowForced = false;
};

}  // namespace game
