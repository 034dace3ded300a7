#include "game/gameplay/scoring/ending/LaurelsAndCounter.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

// The number falls into its place, grows while it counts, and bursts.
constexpr float StartTextScale = 2.57f;
constexpr float EndTextScale = 1.86f;
constexpr double FallTime = 0.3;
constexpr double CountTime = 3.5;
constexpr double BurstTime = 0.2;
constexpr double TickTime = 0.09;

constexpr float LaurelScale = 3.2f;
constexpr float GlowSize = 1000;
constexpr float NumberSize = 80;

}  // namespace

engine::Routine LaurelsAndCounter::Celebrate(int32_t points, int32_t place) {
  Laurel->SetColor(scoring::ColorOfPlace(place));
  Laurel->SetAlpha(1);
  Laurel->Player()->Play(0, "grow");
  Counter->ResetNumber();
  Text->SetText("0");
  engine::MoveFrom(engine::AlphaOf(*Glow), 0, 0.6f, {.Duration = 1});
  engine::MoveFrom(engine::AlphaOf(*Text), 0, 1, {.Duration = FallTime});
  const auto scale = engine::LocalScale(Text->GetNode());
  engine::MoveFrom(scale, glm::vec3(StartTextScale), glm::vec3(1), {.Duration = FallTime});
  auto fall = engine::Seconds(FallTime);
  co_await fall;

  Counter->ChangeNumber(points);
  StartRoutine(tick(points));
  engine::Move(scale, glm::vec3(EndTextScale), {.Duration = CountTime});
  auto count = engine::Seconds(CountTime);
  co_await count;

  engine::Move(scale, glm::vec3(2 * EndTextScale), {.Duration = BurstTime});
  engine::Move(engine::AlphaOf(*Text), 0, {.Duration = BurstTime});
  engine::Move(engine::AlphaOf(*Laurel), 0, {.Duration = BurstTime});
  auto burst = engine::Seconds(BurstTime);
  co_await burst;
}

engine::Routine LaurelsAndCounter::tick(int32_t points) {
  const std::string end = std::to_string(points);
  while (Text->Text() != end) {
    FxSingleton_core::Instance().PlayFx("SOUND_SCORE_COUNTER");
    auto wait = engine::Seconds(TickTime);
    co_await wait;
  }
}

LaurelsAndCounter& AddLaurelsAndCounter(engine::Node& parent) {
  engine::Node& node = look::AddLayer(parent, "LaurelsAndCounter");
  auto& laurels = node.Add<LaurelsAndCounter>();
  laurels.Glow = panels::AddIcon(node, "Glow", "glow", GlowSize);
  laurels.Glow->GetRectangle().SetSizeDelta(glm::vec2(GlowSize));
  laurels.Glow->SetColor(scoring::ColorOfPlace(1));
  auto& laurel = scoring::AddLaurel(node, 1);
  laurel.GetTransform().SetLocalScale(glm::vec3(LaurelScale));
  laurels.Laurel = laurel;
  auto& number = look::AddTitle(node, "Number");
  number.SetColor(look::Parchment);
  number.GetRectangle().SetSizeDelta({300, 120});
  number.Restyle([](engine::TextStyle& style) { style.Size = NumberSize; });
  laurels.Text = number;
  auto& counter = node.Add<NumberCounter>();
  counter.Text = number;
  laurels.Counter = counter;
  return laurels;
}

}  // namespace game
