#pragma once

#include <optional>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class IMultiplayerHelper;
class ViewControllersManager;
struct MapData;

/// Answers who plays at this device, who acts, and whose turn it is.
class GameplayHelper {
public:
  /// `online` must outlive the helper. If it is null, the service comes from `windows`.
  explicit GameplayHelper(const ReadableGame& model, ViewControllersManager* windows = nullptr,
                          const IMultiplayerHelper* online = nullptr);

  /// Makes the helper of a scene, which its parts get by HelperOf.
  static GameplayHelper& CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows);

  const ReadableGame& Game() const { return model; }

  // Players. The id 9999 stands for the game itself, -1 for no player.
  /// The player who may act at this device now.
  int32_t GetLocalPlayerId() const;
  /// The player who acts at this device now, or did so last.
  int32_t GetLastLocalAndHuman() const;
  /// The player whose cards are shown. During a replay, this is the player who requested it.
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  /// Whether several people share this device.
  bool IsLocalMultiplayerGame() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// The player for whom this device may answer now. It can also be the game itself.
  std::optional<int32_t> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// The player whose panel is highlighted: the one at this device while he has a decision, even between turns of
  /// others.
  int32_t GetPlayerInFocus() const;
  /// Whether the current player's device gives this answer. In a parallel turn it gives all automatic answers, also
  /// those of AI players.
  bool DoesRemotePlayerAnswer(Entity expected) const;
  /// The other player for whom this device gives an automatic answer in a parallel turn.
  std::optional<int32_t> CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const;
  std::vector<int32_t> GetPlayersOrderListStartingBy(int32_t firstPlayer) const;

  // Turns.
  /// Whether the player gets another turn after the end of the game was triggered.
  bool CanPlayerStillDoItsTurn(int32_t playerId) const;
  /// The actions that were done in a turn. Turns are counted from 0.
  std::vector<Entity> GetTurnData(int32_t turn) const;

  // The map.
  MapData GetCurrentMap() const;
  bool CurrentMapHasRulesModification() const;

  /// The player for whom a replay is running, or -1.
  int32_t ReplayRequesterId = -1;

private:
  const IMultiplayerHelper& online() const;
  bool isOnline() const { return model.GameNetworkMode() == GameNetworkMode::Online; }

  const ReadableGame& model;
  ViewControllersManager* windows;
  const IMultiplayerHelper* service;
};

}  // namespace game
