#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

class CurrentRoundSystem;
class PlayersSystem;
class TimelineSystem;

/// Keeps the done list of an online game short: the newest turns stay, older actions go with their records. What the
/// rules must know of the whole game is counted beside the list, in every game.
class TimelineTruncateSystem : public engine::System, public IUndoResult {
public:
  static constexpr int32_t MaxTurnsPerPlayer = 6;

  void SetIsOnlineGame(bool value) { isOnlineGame = value; }
  /// The copies in which the AI searches are never cut.
  void SetIsAIThread(bool value) { isAIThread = value; }

  /// Once in the life of a game: counts what its list holds, and cuts the list if it is too long.
  void TruncateTimelineIfNeeded();
  /// After each action: drops the oldest turn when a new one is one too many.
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
