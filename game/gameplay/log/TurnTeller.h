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

/// Describes opponents' moves in the hint bar, in the words of the log. In the player's first games, and in a replay
/// that he has requested, the next move waits until he has had time to read.
class TurnTeller : public engine::Component {
protected:
  void OnStarted() override;
  void OnUpdate() override;

private:
  void tell(const ActionInfo& action);
  void show(const std::vector<LogRow>& rows, int32_t playerId);
  /// Highlights the cities and provinces that these rows of the log name, in the colour of this player.
  void light(std::span<const LogRow> rows, int32_t playerId);
  void darken();
  void markNewHouses();
  bool isWaitingForReader() const;

  engine::Ref<GameplayController> controller;
  /// The texts of the log about the latest turn, as they were when the hint bar was updated last. After the next action
  /// of the turn, only texts that aren't among them are shown.
  std::vector<std::string> told;
  /// The hint whose places are highlighted now. Empty if no places are highlighted.
  std::string litSentence;
  std::vector<Entity> litProvinces;
  /// The number of done actions when new houses were marked. -1 if none are marked.
  int32_t markedAt = -1;
  /// The time of the scene's clock, in seconds, at which the player should have read everything.
  double readAt = 0;
  bool isReplayWanted = false;
};

}  // namespace game
