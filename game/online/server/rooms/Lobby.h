#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// Describes a room as an entry in lists of rooms.
Dictionary ListEntry(const RoomState& room);

/// Answers requests for lists of rooms, and keeps the lobby's list. Its changes are sent to all clients in the lobby.
class Lobby : public ServerPart {
public:
  explicit Lobby(Office office);

  void Answer(Caller& caller, const JoinLobby& request, Reply<Nothing> reply);
  /// Reads the lobby's list from the database every two seconds, and sends the changes to the clients in the lobby.
  bool Serve() override;

private:
  using Packed = std::shared_ptr<const std::string>;

  /// Answers with the list of open games, as a packed WebAnswer. The list is read at most every two seconds.
  void answerOpenGames(const Reply<std::string>& reply);
  /// Replaces the lobby's list by these rooms, and returns what has changed in the list.
  LobbyUpdate refresh(const std::vector<RoomState>& joinable);
  /// Tells the listeners which of the removed rooms can't be joined any more. The other removed rooms can still be
  /// joined, but all their members are away.
  void tellClosed(const std::vector<ConnectionId>& listeners, const std::vector<std::string>& removed);

  Office office;
  std::map<std::string, LobbyRoom> list;
  /// The whole list of the lobby as a packed message. It is null after a change of the list, until a client needs the
  /// message.
  Packed packedList;
  Packed openGames;
  int64_t openGamesUntil = 0;
  /// The requests that wait for the list of open games while it is read from the database. The handler of that read
  /// owns them.
  using Waiting = std::vector<std::pair<Payer, Reply<std::string>>>;
  std::weak_ptr<Waiting> waitingForOpenGames;
  int64_t nextUpdate = 0;
};

}  // namespace game::online
