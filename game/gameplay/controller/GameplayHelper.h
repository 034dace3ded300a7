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
  /// `online` tells who plays at which device, and must outlive the helper. If it is null, the helper finds it by
  /// `windows`. Games at one device need neither.
  explicit GameplayHelper(const ReadableGame& model, ViewControllersManager* windows = nullptr,
                          const IMultiplayerHelper* online = nullptr);

  /// Makes a helper and gives it to the scene of `windows`, where HelperOf finds it.
  static GameplayHelper& CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows);

  const ReadableGame& Game() const { return model; }

  // Players. The id 9999 stands for the game itself, -1 for no player. In a parallel turn, other players than the
  // current one have to act, too, for example because they all get goods.
  /// The person who plays at this device. If several people share it, the one who acts now or next.
  int32_t GetLocalPlayerId() const;
  /// The player who acts at this device now, or did so last.
  int32_t GetLastLocalAndHuman() const;
  /// The player whose cards are shown. During a replay, this is the player who requested it.
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  /// With `checkInOnlineRoomProps`, the online room is asked first, where an AI player may have taken a person's seat.
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  /// Whether several people share this device.
  bool IsLocalMultiplayerGame() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// The player for whom this device may make the next move; nullopt if another device has to make it. Can also be the
  /// game itself.
  std::optional<int32_t> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// The player whose panel is highlighted. That is the player at this device as long as he has to act, and otherwise
  /// the current player.
  int32_t GetPlayerInFocus() const;
  /// Whether another device makes this expected action for its player. In a parallel turn, the device of the current
  /// player makes all actions that need no choice.
  bool DoesRemotePlayerAnswer(Entity expected) const;
  /// The player for whom this device makes the next action, because it is a parallel turn and the action needs no
  /// choice. nullopt if there is no such action, or if it belongs to the player at this device.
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
