#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameplayController;
struct ActionInfo;
struct LogRow;

/// Says in the hint bar what opponents do, in the words of the history. In the player's first games, and when he has
/// asked to see the last moves again, the next move waits until he has read it.
class TurnTeller : public engine::Component {
protected:
  void OnStarted() override;
  void OnUpdate() override;

private:
  void tell(const ActionInfo& action);
  void show(const std::vector<LogRow>& rows, int32_t playerId);
  /// The places of which the sentence speaks, in the colour of whoever has acted there.
  void light(std::span<const LogRow> rows, int32_t playerId);
  void darken();
  void markNewHouses();
  bool isWaitingForReader() const;

  engine::Ref<GameplayController> controller;
  /// Of the turn that was seen last.
  std::vector<std::string> told;
  /// What the bar says as long as its places are lit. Empty where none is.
  std::string litSentence;
  std::vector<Entity> litProvinces;
  /// How much was done when new houses were marked. -1 where none is.
  int32_t markedAt = -1;
  /// When he has read all of it.
  double readAt = 0;
  bool isReplayWanted = false;
};

}  // namespace game
