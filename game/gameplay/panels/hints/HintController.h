#pragma once

#include "engine/interface/Handlers.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/panels/hints/HintAnimationController.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

class ITutorialController;

/// The hint bar: a text that tells the player what he can do now, with a button that opens the matching page of the
/// rulebook. A click on the bar hides it.
class HintController : public engine::Component, public IHintController, public engine::PointerClickHandler {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::ElementGroup> Bar;
  engine::Ref<TextWithIcon_Core> HintText;
  engine::Ref<CustomInteractabilityButton_core> HelpButton;
  engine::Ref<HintAnimationController> Animations;

  void Setup(const std::string& message, const std::string& helpKey) override;
  std::string GetHintText() const override;
  void Show() override;
  void ShowDelayed(std::optional<double> delay) override;
  void ShowOrPulse() override;
  void ShowWarning(const std::string& message) override;
  void HideWarning() override;
  void Explain(const std::string& message, const std::string& helpKey) override;
  void EndExplanation() override;
  void Hide() override;
  void Close() override;
  void OnPointerClick(engine::Pointer&) override { Hide(); }
  /// Sets the colour of an icon in the hint, for example to that of a player. `iconIndex` counts the icons from 0.
  void SetupIconColorInHint(const glm::vec4& color, int iconIndex) { HintText->SetIconColor(iconIndex, color); }

protected:
  void OnCreated() override;

private:
  enum class HintState { None, Visible, Hidden, Delayed };
  struct Hint {
    std::string Text, RuleKey;
  };

  engine::Routine openDelayed(double delay);
  /// Answers in place of the hint bar while the player learns the game.
  ITutorialController& tutorial() const;
  void fade(bool visible);
  void openRule();

  std::string ruleKey = "LKey_Personality Cards Category";
  /// The hint that an explanation has replaced.
  std::optional<Hint> replaced;
  HintState state = HintState::None;
  engine::RoutineHandle delayed;
  engine::RoutineHandle explaining;
  bool isTutorial = false;
};

}  // namespace game
