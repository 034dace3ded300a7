/*
 * Plays the final count of points: a number runs up from 0 between laurels and over a glow, and
 * then everything vanishes. AddLaurelsAndCounter builds the parts and hands them to the view,
 * which must happen before Celebrate uses them. Celebrate waits between its phases as a coroutine,
 * while playSoundCounter runs beside it and watches the label's text to learn when the count is
 * over.
 */
#include "game/gameplay/scoring/ending/LaurelsAndCounterViewController.h"

#include <cmath>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game {

namespace {

// The number shrinks to its normal size, grows while it counts, and fades out while it doubles its size.
constexpr float StartTextScale = 2.57f;
constexpr float EndTextScale = 1.86f;
constexpr double ShrinkTime = 0.3;
constexpr double CounterGrowTime = 3.5;
// One second shorter than CounterGrowTime, so the final number can be read for a moment while it
// still grows.
constexpr double CountTime = 2.5;
constexpr double CounterFadeTime = 0.2;
constexpr double SoundTime = 0.09;

constexpr float LaurelSize = 620;
constexpr float GlowSize = 1000;
constexpr float NumberSize = 76;
constexpr float NumberOutline = 6;

}  // namespace

engine::Routine LaurelsAndCounterViewController::Celebrate(int32_t points, int32_t place) {
  Laurel->SetPlace(place);
  Laurel->Grow();
  Text->SetText("0");
  engine::MoveFrom(engine::AlphaOf(*Glow), 0, 1, {.Duration = 1});
  engine::MoveFrom(engine::AlphaOf(*Text), 0, 1, {.Duration = ShrinkTime});
  const auto scale = engine::LocalScale(Text->GetNode());
  engine::MoveFrom(scale, glm::vec3(StartTextScale), glm::vec3(1), {.Duration = ShrinkTime});
  auto shrink = engine::Seconds(ShrinkTime);
  co_await shrink;

  // With 25 points, a part of 0.5 gives 12.5, which is rounded to 13. At a part of 1 the text is
  // the exact number of points, and this ends the loop of sounds.
  engine::Run(
      *this,
      [this, points](float part) { Text->SetText(std::to_string(std::lround(static_cast<float>(points) * part))); },
      {.Duration = CountTime});
  // Not awaited, so the sounds run beside the growth. With 0 points the label already shows the
  // final text, and no sound is played.
  StartRoutine(playSoundCounter(points));
  engine::Move(scale, glm::vec3(EndTextScale), {.Duration = CounterGrowTime});
  auto count = engine::Seconds(CounterGrowTime);
  co_await count;

  // The laurels go at once, while the number and the glow take CounterFadeTime to fade.
  Laurel->GetNode().SetActive(false);
  engine::Move(scale, glm::vec3(2 * EndTextScale), {.Duration = CounterFadeTime});
  engine::Move(engine::AlphaOf(*Text), 0, {.Duration = CounterFadeTime});
  engine::Move(engine::AlphaOf(*Glow), 0, {.Duration = CounterFadeTime});
  auto fade = engine::Seconds(CounterFadeTime);
  co_await fade;
}

engine::Routine LaurelsAndCounterViewController::playSoundCounter(int32_t points) {
  const std::string end = std::to_string(points);
  while (Text->Text() != end) {
    FxSingleton_core::Instance().PlayFx("SOUND_SCORE_COUNTER");
    auto wait = engine::Seconds(SoundTime);
    co_await wait;
  }
}

LaurelsAndCounterViewController& AddLaurelsAndCounter(engine::Node& parent) {
  engine::Node& node = look::AddLayer(parent, "LaurelsAndCounter");
  // Clicks pass through to the background of the window.
  node.Add<engine::ElementGroup>().SetBlocksHits(false);
  auto& view = node.Add<LaurelsAndCounterViewController>();
  view.Glow = look::AddSign(node, "Glow", "glow", GlowSize);
  view.Glow->GetRectangle().SetSizeDelta(glm::vec2(GlowSize));
  // The glow has the colour of the first place whatever place is celebrated; only the laurels
  // depend on it.
  view.Glow->SetColor(scoring::ColorOfPlace(1));
  view.Laurel = AddLaurel(node, LaurelSize);
  auto& number = look::AddTitle(node, "Number");
  number.SetColor(look::Parchment);
  number.GetRectangle().SetSizeDelta({300, 120});
  number.Restyle([](engine::TextStyle& style) {
    style.Size = NumberSize;
    style.OutlineWidth = NumberOutline;
    style.OutlineColor = look::Ink;
  });
  view.Text = number;
  return view;
}

}  // namespace game
