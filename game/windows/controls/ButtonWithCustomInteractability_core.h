#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/windows/controls/ButtonWithGraphicsContent.h"

namespace game {

enum class ButtonWithCustomInteractablilityType : int32_t { Normal, Green, Red };
/// How a button shows that it is not available.
enum class CustomNonInteractablilityBahaviorType : int32_t { ReduceAlpha, ReduceIconAlpha, SetDisableColor, None };

/// A large button with layers that glow under the pointer. It can be marked as unavailable and still be clicked.
class ButtonWithCustomInteractability_core : public ButtonWithGraphicsContent {
public:
  bool IsCustomInteractable() const { return customInteractable; }
  void SetCustomInteractable(bool value);
  void SetText(std::string_view newText);
  std::string GetText() const;
  /// It glows whether the pointer is there or not.
  void SetGlow(bool isGlow);

  // Its parts. All of them may be missing.
  engine::Ref<engine::Graphic> Shadow;
  engine::Ref<engine::Graphic> Background;
  std::vector<engine::Ref<engine::Graphic>> AdditionalBackgrounds;
  /// Lies over a button that is not available.
  engine::Ref<engine::Graphic> Overlay;
  engine::Ref<engine::Graphic> Glow;
  engine::Ref<engine::Graphic> Texture;
  engine::Ref<engine::Graphic> Bright;
  engine::Ref<engine::Graphic> Icon;
  engine::Ref<engine::Label> Text;
  engine::Ref<engine::Graphic> Underline;

  ButtonWithCustomInteractablilityType ButtonType = ButtonWithCustomInteractablilityType::Normal;
  CustomNonInteractablilityBahaviorType NonInteractablilityBahaviorType =
      CustomNonInteractablilityBahaviorType::ReduceAlpha;
  std::string InactiveSound = "SOUND_INACTIVE_CLICK";
  bool ExpandOnHover = true;
  float DisabledAlpha = 0.6f;
  float ShadowEnabledAlpha = 0.5f;
  float OverlayAlpha = 0.6f;
  float BackgroundEnabledAlpha = 1;
  /// Of the text while the button is held.
  float DisableText = 0.36f;
  float BiggerSize = 1.08f;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;

protected:
  void OnDisabled() override;

private:
  void showAvailability();
  void showAlphas();
  void scaleTo(float size);
  void setTextAlpha(float alpha);
  void setBackground(const glm::vec4& color);
  void showHover();

  bool customInteractable = true;
  bool isHovered = false;
  bool isGlowForced = false;
};

}  // namespace game
