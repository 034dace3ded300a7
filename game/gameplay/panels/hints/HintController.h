#pragma once

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/panels/hints/HintAnimationController.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

class MainMenuNavigator_core;

/// One line that tells the player what the game waits for, with a way to the rule behind it.
class HintController : public engine::Component, public IHintController {
public:
  // Its parts.
  engine::Ref<engine::ElementGroup> Bar;
  engine::Ref<TextWithIcon_Core> HintText;
  engine::Ref<CustomInteractabilityButton_core> HelpButton;
  engine::Ref<CustomInteractabilityButton_core> CloseButton;
  engine::Ref<HintAnimationController> Animations;

  void Setup(const std::string& message, const std::string& helpKey) override;
  std::string GetHintText() const override;
  void Show() override;
  void ShowDelayed(std::optional<double> delay) override;
  void ShowOrPulse() override;
  void ShowWarning(const std::string& message) override;
  void Hide() override;
  void Close() override;
  /// Whether the player can read that text there now.
  bool Says(const std::string& message) const { return state == HintState::Visible && GetHintText() == message; }
  /// Of a player, for example.
  void SetupIconColorInHint(const glm::vec4& color, int iconIndex) { HintText->SetIconColor(iconIndex, color); }

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  enum class HintState { None, Visible, Hidden, Delayed };

  engine::Routine openDelayed(double delay);
  void fade(bool visible);
  void openRule();
  /// A window that is open has its own.
  void openRuleByGamepad();

  std::string ruleKey = "LKey_Personality Cards Category";
  HintState state = HintState::None;
  engine::RoutineHandle delayed;
  bool isTutorial = false;
};

}  // namespace game
