#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

class GameplayController;
struct LogRow;

/// Says in the hint bar what opponents do, in the words of the history. In the player's first games, and when he has
/// asked to see the last moves again, the next move waits until he has read it.
class TurnTeller : public engine::Component {
protected:
  void OnStarted() override;

private:
  void tell();
  void show(const std::vector<LogRow>& rows);
  bool isWaitingForReader() const;

  engine::Ref<GameplayController> controller;
  /// Of the turn that was seen last.
  std::vector<std::string> told;
  /// When he has read all of it.
  double readAt = 0;
  bool isReplayWanted = false;
};

}  // namespace game
