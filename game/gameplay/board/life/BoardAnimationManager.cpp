#include "game/gameplay/board/life/BoardAnimationManager.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/graphics/Stage.h"
#include "engine/interface/ClipView.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/ParticleView.h"
#include "engine/interface/Properties.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/rules/maps/BoardFile.h"
#include "game/services/media/QualitySettings_core.h"
#include "game/windows/controls/effects/RandomAnimationPlayer.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The time after which a board without animations checks whether the player has switched them on, in seconds.
constexpr double CheckTime = 5;
/// The part of the animations that are gulls.
constexpr float PartOfGulls = 0.6f;
constexpr float SmokeTime = 6;
constexpr float LongestPuff = 4;

// In units of the canvas: the gulls' speed per second, and their size.
constexpr float GullSpeed = 110;
constexpr glm::vec2 GullSize(34, 17);
/// The positions of the gulls in a flock, relative to the first one, in units of the canvas.
constexpr glm::vec2 Flock[] = {{0, 0}, {-46, 30}, {-58, -34}, {-104, 52}};

constexpr glm::vec4 SmokeColor{0.93f, 0.9f, 0.85f, 0.4f};

/// Builds a gull that beats its wings and sometimes glides.
void buildGull(engine::Node& node) {
  engine::Rectangle::Of(node).SetSizeDelta(GullSize);
  auto& gull = node.Add<engine::ClipView>();
  gull.SetTakesHits(false);
  gull.SetFigure("Gull");
  auto& wings = node.Add<RandomAnimationPlayer>();
  wings.Figure = gull;
  wings.LeastLoops = 1;
  wings.MostLoops = 4;
}

}  // namespace

void BoardAnimationManager::Setup(const BoardFile& file) {
  towns.clear();
  for (const BoardCity* city : file.Cities()) towns.push_back(city->At * UnitsPerBoardUnit);
  for (auto& routine : living) {
    routine.Stop();
    routine = StartRoutine(live());
  }
}

float BoardAnimationManager::between(float least, float most) {
  return std::uniform_real_distribution(least, most)(random);
}

bool BoardAnimationManager::isOff() const {
  return !GlobalPrefs_core::Instance().BoardAnimationsEnabled.Get() ||
         QualitySettings_core::Instance().QualitySetting == QualitySetting_core::LOW ||
         GlobalPrefsExtensions::Instance().IsStrategicMapOn() || !GetScene().Service<engine::Stage>().HasGraphicsCard();
}

engine::Routine BoardAnimationManager::live() {
  while (true) {
    double seconds = CheckTime;
    // From afar, smoke is too small to be seen.
    if (!isOff()) seconds = Camera->IsFarAway() || between(0, 1) < PartOfGulls ? sendGulls() : raiseSmoke();
    auto played = engine::Seconds(seconds);
    co_await played;
  }
}

/// Lets a flock of gulls cross the visible part of the board.
double BoardAnimationManager::sendGulls() {
  const engine::Rect seen = Camera->ClearArea();
  const glm::vec2 start = seen.Min + seen.Size * glm::vec2(0, between(0.2f, 0.9f));
  const glm::vec2 end = seen.Min + seen.Size * glm::vec2(1, between(0.2f, 0.9f));
  const glm::vec2 from = Camera->PointAt(start) * UnitsPerBoardUnit;
  const glm::vec2 to = Camera->PointAt(end) * UnitsPerBoardUnit;
  const double duration = glm::distance(from, to) / GullSpeed;

  engine::Node& flock = look::AddBox(GetNode(), "Gulls").GetNode();
  auto& group = flock.Add<engine::ElementGroup>();
  group.SetAlpha(0);
  for (const glm::vec2& place : Flock) {
    engine::Rectangle::Of(flock.AddChild("Gull", buildGull)).SetAnchoredPosition(place);
  }
  engine::MoveFrom(engine::AnchoredPositionOf(flock), from, to, {.Duration = duration, .Curve = engine::Ease::Linear})
      .SetCompletion([&flock] { flock.Destroy(); });
  engine::Sequence(group)
      .Append(engine::Move(engine::AlphaOf(group), 1, {.Duration = 1}))
      .AppendPause(duration - 2)
      .Append(engine::Move(engine::AlphaOf(group), 0, {.Duration = 1}));
  return duration;
}

double BoardAnimationManager::raiseSmoke() {
  const size_t town = std::uniform_int_distribution<size_t>(0, towns.size() - 1)(random);
  engine::Node& node = look::AddBox(GetNode(), "Smoke").GetNode();
  engine::Rectangle::Of(node).SetAnchoredPosition(towns[town]);
  node.Add<MatchRotationWithCamera>();
  auto& smoke = node.Add<engine::ParticleView>();
  smoke.SetTakesHits(false);
  smoke.Emitter = engine::Particles({.PerSecond = 5,
                                     .Seconds = SmokeTime,
                                     .Lifetime = {2.5f, LongestPuff},
                                     .Speed = {26, 40},
                                     .Direction = {70, 100},
                                     .Area = {10, 0},
                                     .Size = {24, 64},
                                     .FirstColor = SmokeColor,
                                     .LastColor = ColorExtender::ModifyAlpha(SmokeColor, 0)});
  engine::Sequence(smoke).AppendPause(SmokeTime + LongestPuff).SetCompletion([&node] { node.Destroy(); });
  return SmokeTime + LongestPuff;
}

}  // namespace game
