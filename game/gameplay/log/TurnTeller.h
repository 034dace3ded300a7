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

/// Describes the moves of opponents in the hint bar, with the sentences of the log. In the player's first games, and in
/// a replay that he has requested, the next move waits until he has had time to read.
class TurnTeller : public engine::Component {
protected:
  void OnStarted() override;
  void OnUpdate() override;

private:
  void tell(const ActionInfo& action);
  void show(const std::vector<LogRow>& rows, int32_t playerId);
  /// Highlights the places on the board that these log entries are about, in the colour of the player.
  void light(std::span<const LogRow> rows, int32_t playerId);
  void darken();
  void markNewHouses();
  bool isWaitingForReader() const;

  engine::Ref<GameplayController> controller;
  /// The texts of all log entries about the current turn that were already handled. Only new entries are shown.
  std::vector<std::string> handledTexts;
  /// The hint whose places are highlighted now. Empty if no places are highlighted.
  std::string litSentence;
  std::vector<Entity> litProvinces;
  /// The number of done actions when new houses were marked. -1 if none are marked.
  int32_t doneCountAtMarking = -1;
  /// The time of the scene's clock, in seconds, at which the player should have read everything.
  double readAt = 0;
  bool isReplayWanted = false;
};

}  // namespace game
