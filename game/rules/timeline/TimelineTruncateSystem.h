#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

class CurrentRoundSystem;
class PlayersSystem;
class TimelineSystem;

/// Limits the done list of online games: the actions of old turns are deleted with their undo records. Numbers that the
/// rules need of the whole game are therefore counted separately, in every game: done actions, turns and Architects.
class TimelineTruncateSystem : public engine::System, public IUndoResult {
public:
  static constexpr int32_t MaxTurnsPerPlayer = 6;

  void SetIsOnlineGame(bool value) { isOnlineGame = value; }
  /// Marks a copy of the game in which the AI searches. Nothing is deleted there.
  void SetIsAIThread(bool value) { isAIThread = value; }

  /// The first call in a game counts the actions and turns in the done list, and deletes old turns if there are too
  /// many. Later calls do nothing.
  void TruncateTimelineIfNeeded();
  /// Deletes the oldest turn if the action ended a turn and there are now too many turns. To be called after each
  /// action.
  void DestroyOldSavedTurnIfNeeded(Entity doneAction);

  int32_t GetDoneCount();
  void IncreaseDoneCount() { changeDoneCount(1); }
  void DecreaseDoneCount() { changeDoneCount(-1); }

  int32_t GetRoundNumber();
  int32_t GetPlayerTurnNumber(int32_t playerId);
  int32_t GetTotalTurnsCount() const;
  void IncreaseTurnNumber(int32_t playerId) { changeTurnNumber(playerId, 1); }
  void DecreaseTurnNumber(int32_t playerId) { changeTurnNumber(playerId, -1); }

  int32_t GetArchitectsPlayedTillLastTribune(int32_t playerId) const;
  void SetArchitectsPlayedTillLastTribune(int32_t playerId, int32_t count);
  void IncreaseArchitectsPlayedTillLastTribune(int32_t playerId);
  void DecreaseArchitectsPlayedTillLastTribune(int32_t playerId);

  void UndoResult(Entity entity) override;

protected:
  void OnCreate() override;

private:
  bool canTruncate() const { return isOnlineGame && !isAIThread; }
  void countTimeline();
  int32_t countArchitectsPlayedTillTribune(int32_t playerId) const;
  int32_t surplusTurns() const;
  void destroyOldestTurns(int32_t count);
  void destroyActionEntity(Entity action);
  void changeDoneCount(int32_t change);
  void changeTurnNumber(int32_t playerId, int32_t change);

  bool isOnlineGame = false;
  bool isAIThread = false;
  Entity truncateDataEntity;
  Entity playersTurnCountDataEntity;
  Entity architectsPlayedTillLastTribune;
  TimelineSystem* timelineSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
  CurrentRoundSystem* currentRoundSystem = nullptr;
};

}  // namespace game
