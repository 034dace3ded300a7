#pragma once

#include <optional>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class IMultiplayerHelper;
class ViewControllersManager;
struct MapData;

/// Tells who plays at this device, who has to act, and whose turn it is.
class GameplayHelper {
public:
  /// Creates a helper for a game. `online` tells who plays at which device, and must outlive the helper. If `online` is
  /// null, the online service of the scene of `windows` is used. Both can be null in games at one device.
  explicit GameplayHelper(const ReadableGame& model, ViewControllersManager* windows = nullptr,
                          const IMultiplayerHelper* online = nullptr);

  /// Creates a helper and gives it to the scene of `windows`. Parts of the scene then get it by HelperOf.
  static GameplayHelper& CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows);

  const ReadableGame& Game() const { return model; }

  // Players. The id 9999 stands for the game itself, -1 for no player. In a parallel turn, several players have to act,
  // not only the current one, for example because they all get goods.
  /// The person who plays at this device. If several people share the device, the one who acts now or next.
  int32_t GetLocalPlayerId() const;
  /// The person at this device who acts now, or who has acted last.
  int32_t GetLastLocalAndHuman() const;
  /// The player whose cards are shown. During a replay, this is the player who requested it.
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  /// Whether a player is a person or an AI player. With `checkInOnlineRoomProps`, this is read from the seats of the
  /// online room, where an AI player may have replaced a person.
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  /// Whether several people share this device.
  bool IsLocalMultiplayerGame() const;
  /// Whether several people share this device and must not see each other's cards.
  bool HidesCardsFromNextPlayer() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// The id of the player for whom this device makes the next move, or the id of the game itself. nullopt if another
  /// device has to make the move.
  std::optional<int32_t> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// Whether another device makes this decision for its player. In a parallel turn, the device of the current player
  /// makes all decisions in which there is nothing to choose.
  bool DoesRemotePlayerAnswer(Entity expected) const;
  /// The player at another device for whom this device makes the next decision. That happens in parallel turns if there
  /// is nothing to choose. nullopt if there is no such decision.
  std::optional<int32_t> CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const;
  std::vector<int32_t> GetPlayersOrderListStartingBy(int32_t firstPlayer) const;

  // Turns.
  /// Whether the player gets another turn after the end of the game was triggered.
  bool CanPlayerStillDoItsTurn(int32_t playerId) const;
  /// The entities of the actions that were done in a turn. Turns are counted from 0.
  std::vector<Entity> GetTurnData(int32_t turn) const;

  // The map.
  MapData GetCurrentMap() const;
  bool CurrentMapHasRulesModification() const;

  /// The id of the player who watches a replay, or -1 if none is running.
  int32_t ReplayRequesterId = -1;

private:
  const IMultiplayerHelper& online() const;
  std::optional<int32_t> nextToChooseFirstTile() const;
  bool isOnline() const { return model.GameNetworkMode() == GameNetworkMode::Online; }

  const ReadableGame& model;
  ViewControllersManager* windows;
  const IMultiplayerHelper* service;
};

}  // namespace game
