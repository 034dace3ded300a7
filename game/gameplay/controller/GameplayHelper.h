#pragma once

#include <optional>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class IMultiplayerHelper;
class ViewControllersManager;
struct MapData;

/// Who plays at this device, and whose turn it is.
class GameplayHelper {
public:
  /// The online service must live as long as the helper. Without one, that of the windows answers.
  explicit GameplayHelper(const ReadableGame& model, ViewControllersManager* windows = nullptr,
                          const IMultiplayerHelper* online = nullptr);

  /// For the scene of these windows, whose parts find it by HelperOf.
  static GameplayHelper& CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows);

  const ReadableGame& Game() const { return model; }

  // Players. 9999 is the game itself, -1 nobody.
  /// Whoever may act on this device now.
  int32_t GetLocalPlayerId() const;
  /// Whoever acted on this device last, or does now.
  int32_t GetLastLocalAndHuman() const;
  /// Whoever's cards are shown: while moves are repeated, those of him who asked for it.
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  /// Several people play on this device.
  bool IsLocalMultiplayerGame() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// Whoever this device may answer for now. It may be the game itself.
  std::optional<int32_t> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// Whose panel shines: the player at this device while he decides something, also between the turns of others.
  int32_t GetPlayerInFocus() const;
  /// In a parallel turn the device of him whose turn it is gives all automatic answers, also those of AI players.
  bool DoesRemotePlayerAnswer(Entity expected) const;
  /// The player far away whose automatic answer this device gives.
  std::optional<int32_t> CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const;
  std::vector<int32_t> GetPlayersOrderListStartingBy(int32_t firstPlayer) const;

  // Turns.
  /// Whether he gets one more turn, once the end of the game has begun.
  bool CanPlayerStillDoItsTurn(int32_t playerId) const;
  /// The done actions of one turn of the game, counted from 0.
  std::vector<Entity> GetTurnData(int32_t turn) const;

  // The map.
  MapData GetCurrentMap() const;
  bool CurrentMapHasRulesModification() const;

  /// For whom the moves of others are repeated; -1 while nothing is.
  int32_t ReplayRequesterId = -1;

private:
  const IMultiplayerHelper& online() const;
  bool isOnline() const { return model.GameNetworkMode() == GameNetworkMode::Online; }

  const ReadableGame& model;
  ViewControllersManager* windows;
  const IMultiplayerHelper* service;
};

}  // namespace game
