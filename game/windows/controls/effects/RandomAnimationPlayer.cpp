#include "game/windows/controls/effects/RandomAnimationPlayer.h"

#include <random>

#include "engine/graphics/ClipPlayer.h"

namespace game {

void RandomAnimationPlayer::OnEnabled() {
  auto& player = *Figure->Player();
  ListenWhileEnabled(player.Completed, [this](engine::ClipPlayer::Entry&) { playNext(); });
  if (!player.Current(0)) player.Play(0, player.Clips().front().Name);
}

void RandomAnimationPlayer::playNext() {
  auto& player = *Figure->Player();
  const bool plays = isTimeForOther();
  if (plays) counter = 0;
  player.Queue(0, player.Clips().at(plays ? 1 : 0).Name);
}

bool RandomAnimationPlayer::isTimeForOther() {
  static std::minstd_rand random{std::random_device()()};
  if (++counter <= LeastLoops) return false;
  if (MostLoops <= LeastLoops) return MostLoops == LeastLoops;
  const double part = static_cast<double>(counter - LeastLoops) / (MostLoops - LeastLoops);
  return std::uniform_real_distribution(0.0, 1.0)(random) <= part;
}

}  // namespace game
