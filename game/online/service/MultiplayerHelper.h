#pragma once

#include "game/online/service/moves/LiveGameComponent_core.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// A client's rooms and the game that runs in one of them.
class MultiplayerHelper : public IRooms {
public:
  static constexpr std::string_view MultiplayerAppVersion = "1.0.0";

  /// The clock counts milliseconds since 1970, UTC.
  MultiplayerHelper(online::RoomClient& client, Masker masker, std::function<int64_t()> clock);

  /// Whoever has signed in.
  void SetLocalUser(std::string userId, std::string displayName);
  /// To be called often, after the connection has been served.
  void Service();

  ProfanityHelper_core ProfanityHelper;
  TolvarineOnlineModelManager OnlineGameModelManager;
  LiveGameComponent_core LiveGameComponent;

  const online::RoomClient& PhotonGameClient() const { return client; }

  // IRooms
  bool IsInLobby() const override;
  bool IsAbleToJoinRoom() const override;
  RoomLists Lists() const override;
  bool RefreshLists() override;
  bool RejectInvitation(const std::string& room) override;
  bool CreateRoom(const NewRoom& room) override;
  bool JoinToRoom(const std::string& room, const std::string& password) override;
  bool AbandonRoom(const std::string& room) override;
  bool LeaveRoom(bool abandon) override;
  bool IsInRoom() const override { return client.IsInRoom(); }
  std::optional<RoomEntry> CurrentRoom() const override;
  std::vector<Seat> Seats() const override;
  bool HasGameBeenRestarted() const override;
  bool IsOnlyOneHumanInClosedRoom() const override;
  bool TakeColor(PlayerColor color, int32_t slot) override;
  bool SetReady(bool ready) override;
  bool AddAIPlayer(PlayerType type, const std::string& name, int32_t slot) override;
  bool ModifyAIPlayerType(int32_t actor, PlayerType type) override;
  bool DeleteAIPlayer(int32_t actor) override;
  bool GiveUpSeat(int32_t actor) override;
  bool CanGameBeStarted() const override;
  bool StartGame() override;
  bool Invite(const std::string& userId) override;
  bool WasInvited(const std::string& userId) const override;
  bool IsAwaited(int32_t playerInGameId) const override { return LiveGameComponent.IsAwaited(playerInGameId); }
  std::optional<int64_t> AwaitedFor(int32_t playerInGameId) const override {
    return IsAwaited(playerInGameId) ? LiveGameComponent.RemainingTime() : std::nullopt;
  }

  // Another game in the same room.
  bool RequestStartAgainForLocalPlayer();
  bool SetLocalPlayerHasSeenResults();
  bool ResetHasSeenResultsFlags();

private:
  void onStateChanged(online::ClientState now);
  void onEntered(int32_t code, const std::string& message);
  void onActorJoined(int32_t actor);
  void onActorLeft(int32_t actor, bool inactive);
  void onCustomEvent(const online::RoomEvent& event);
  void onRoomList(const std::vector<online::LobbyRoom>& rooms);
  void onWebRpcResponse(const online::WebAnswer& answer);

  /// Why one can't stay; empty when one can.
  std::string checkIfLocalPlayerCouldJoinToCurrentRoom() const;
  /// If a game runs there, that loads it.
  bool stayIfPossible(bool (TolvarineOnlineModelManager::*load)());
  /// Before the game starts, the owner adds, changes and removes AI players.
  bool mayChangeAISeats() const;
  /// Its name stands there as it is written in the room.
  std::optional<Seat> findSeat(int32_t actor) const;
  std::optional<Seat> localSeat() const;
  Seat shown(Seat seat) const;
  const online::Dictionary& properties() const { return client.Room()->Properties; }
  bool isStarted() const;
  bool setProperties(online::Dictionary values, online::Dictionary expected = {});
  void noteInvitation(const std::string& userId);
  RoomEntry checkedEntry(const online::LobbyRoom& room) const;

  online::RoomClient& client;
  std::function<int64_t()> clock;
  std::string localUserId;
  std::string localDisplayName;

  std::vector<RoomEntry> savedGames;
  std::vector<RoomEntry> openSavedGames;
  std::vector<online::LobbyRoom> lastInLobby;
  /// With the rooms' names as they were written. Older servers send the room's id alone.
  std::vector<InvitationEntry> invitations;
  /// The list of one's own games has arrived since one came to the lobby.
  bool gamesListRecivedAfterJoinedToLobby = false;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
