#pragma once

#include <string>

#include "game/windows/controls/buttons/ButtonWithGraphicsContent.h"
#include "game/windows/controls/buttons/ControlLayers.h"

namespace game {

enum class ButtonWithCustomInteractablilityType : int32_t { Normal, Green, Red };  // Misspelt: Interactability.

/// A large button with layers that glow under the pointer. The button can be marked as unavailable and still be
/// clicked.
class ButtonWithCustomInteractability_core : public ButtonWithGraphicsContent, public ControlLayers {
public:
  bool IsCustomInteractable() const { return customInteractable; }
  void SetCustomInteractable(bool value);
  void SetText(std::string_view newText);
  std::string GetText() const;
  /// Whether the button glows even without the pointer over it.
  void SetGlow(bool isGlow);

  ButtonWithCustomInteractablilityType ButtonType = ButtonWithCustomInteractablilityType::Normal;
  std::string InactiveSound = "SOUND_INACTIVE_CLICK";
  /// The alpha of the text while the button is pressed, despite the name.
  float DisableText = 0.36f;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;

protected:
  void OnDisabled() override;

private:
  void setBackground(const glm::vec4& color);

  bool customInteractable = true;
  bool isHovered = false;
};

}  // namespace game
