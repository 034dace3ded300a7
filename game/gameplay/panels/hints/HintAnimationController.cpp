#include "game/gameplay/panels/hints/HintAnimationController.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <utility>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

namespace game {

namespace {

constexpr double PulseTime = 0.6;
constexpr float PulseGrowth = 0.07f;
constexpr double WarningFadeTime = 0.3;
constexpr double WarningTime = 5;

/// The sizes through which a new warning goes, and the seconds until each of them.
constexpr std::pair<float, double> WarningSwell[] = {{1.1f, 0.3}, {0.96f, 0.3}, {1, 0.15}};
constexpr glm::vec4 WarningTint{1, 0.62f, 0.55f, 1};

}  // namespace

void HintAnimationController::AnimateHint() {
  HideWarning();
  pulse();
}

void HintAnimationController::pulse() {
  if (engine::HasMotions(*this)) return;
  engine::Run(*this,
              [this](float part) {
                const float growth = PulseGrowth * std::sin(part * glm::pi<float>());
                GetTransform().SetLocalScale(glm::vec3(1 + growth));
              },
              {.Duration = PulseTime, .Curve = engine::Ease::Linear});
}

void HintAnimationController::AnimateWarning(const std::string& message) {
  pulse();
  WarningText->SetText(message);
  engine::Move(engine::ColorOf(*Background), WarningTint, {.Duration = WarningFadeTime}).SetCompletion([this] {
    engine::Move(engine::ColorOf(*Background), glm::vec4(1), {.Duration = WarningFadeTime});
  });
  warning.Stop();
  StartRoutine(showWarning(), warning);
}

void HintAnimationController::HideWarning() {
  warning.Stop();
  engine::StopMotions(*WarningText);
  engine::StopMotions(*Background);
  Background->SetColor(glm::vec4(1));
  WarningText->GetTransform().SetLocalScale(glm::vec3(1));
  WarningText->GetNode().SetActive(false);
}

engine::Routine HintAnimationController::showWarning() {
  WarningText->GetNode().SetActive(true);
  engine::Move(engine::AlphaOf(*WarningText), 1, {.Duration = WarningFadeTime});
  auto swell = engine::Sequence(*WarningText);
  for (const auto& [scale, seconds] : WarningSwell) {
    swell.Append(engine::Move(engine::LocalScale(WarningText->GetNode()), glm::vec3(scale), {.Duration = seconds}));
  }
  co_await engine::Seconds(WarningTime);
  auto fading = engine::Move(engine::AlphaOf(*WarningText), 0, {.Duration = WarningFadeTime});
  const auto end = fading.End().Settled();
  co_await end;
  WarningText->GetNode().SetActive(false);
}

}  // namespace game
