#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// What lists of rooms tell of one.
Dictionary ListEntry(const RoomState& room);

/// The lists of rooms: that of the lobby, whose members hear of each change, and those that players ask for.
class Lobby : public ServerPart {
public:
  explicit Lobby(Office office);

  void Answer(Caller& caller, const JoinLobby& request, Reply<Nothing> reply);
  /// Reads the lobby's list again, every two seconds.
  bool Serve() override;

private:
  using Packed = std::shared_ptr<const std::string>;

  /// Answers with a packed WebAnswer.
  void answerOpenGames(const Reply<std::string>& reply);
  /// Puts these rooms into the list, and returns what has changed there.
  LobbyUpdate refresh(const std::vector<RoomState>& joinable);
  /// Tells which of the removed rooms nobody can join any more. The others wait until one of their players comes back.
  void tellClosed(const std::vector<ConnectionId>& listeners, const std::vector<std::string>& removed);

  Office office;
  std::map<std::string, LobbyRoom> list;
  /// The whole list as one message. Null until somebody needs it after a change.
  Packed packedList;
  Packed openGames;
  int64_t openGamesUntil = 0;
  /// Those who wait while the open games are read. The reader holds them.
  using Waiting = std::vector<std::pair<Payer, Reply<std::string>>>;
  std::weak_ptr<Waiting> waitingForOpenGames;
  int64_t nextUpdate = 0;
};

}  // namespace game::online
