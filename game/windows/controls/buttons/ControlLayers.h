#pragma once

#include <cstdint>
#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"

namespace game {

/// How a control shows that it is not available.
enum class CustomNonInteractablilityBahaviorType : int32_t { ReduceAlpha, ReduceIconAlpha, SetDisableColor, None };

/// What a large control is made of: layers that glow under the pointer, and fade while it is not available. All of them
/// may be missing.
struct ControlLayers {
  engine::Ref<engine::Graphic> Shadow;
  engine::Ref<engine::Graphic> Background;
  std::vector<engine::Ref<engine::Graphic>> AdditionalBackgrounds;
  /// Lies over a control that is not available.
  engine::Ref<engine::Graphic> Overlay;
  engine::Ref<engine::Graphic> Glow;
  engine::Ref<engine::Graphic> Texture;
  engine::Ref<engine::Graphic> Bright;
  engine::Ref<engine::Graphic> Icon;
  engine::Ref<engine::Label> Text;
  engine::Ref<engine::Graphic> Underline;
  /// Everything on the control, which fades as one.
  engine::Ref<engine::ElementGroup> Whole;
  /// The face of a control that is not available.
  engine::Ref<engine::Graphic> Flat;
  /// It has a colour for each of the two faces.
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
  /// The node is that of the control.
  void showPointer(engine::Node& node, bool isOver, bool available);
  /// As without a pointer, at once. Nothing changes where there was none.
  void hidePointer(engine::Node& node);
  /// Whether the pointer is there or not.
  void forceGlow(bool glows, bool available);
  void setTextAlpha(float alpha);

private:
  void showAlphas(bool available);

  /// Since it was hidden. It may be on its way back by now.
  bool wasPointedAt = false;
  bool isGlowForced = false;
};

}  // namespace game
