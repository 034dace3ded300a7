#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// Describes a room as an entry in lists of rooms.
Dictionary ListEntry(const RoomState& room);

/// The lists of rooms: the lobby's, whose changes are sent to all clients in the lobby, and those that clients ask for.
class Lobby : public ServerPart {
public:
  explicit Lobby(Office office);

  void Answer(Caller& caller, const JoinLobby& request, Reply<Nothing> reply);
  /// Reads the lobby's list again, every two seconds.
  bool Serve() override;

private:
  using Packed = std::shared_ptr<const std::string>;

  /// Answers with the list of open games, as a packed WebAnswer. The list is read at most every two seconds.
  void answerOpenGames(const Reply<std::string>& reply);
  /// Puts these rooms into the list, and returns what has changed there.
  LobbyUpdate refresh(const std::vector<RoomState>& joinable);
  /// Tells the listeners which of the removed rooms can't be joined any more. The other ones only have nobody in them
  /// at the moment.
  void tellClosed(const std::vector<ConnectionId>& listeners, const std::vector<std::string>& removed);

  Office office;
  std::map<std::string, LobbyRoom> list;
  /// The whole list as a packed message. It is null after a change, until a client needs it.
  Packed packedList;
  Packed openGames;
  int64_t openGamesUntil = 0;
  /// The requests that wait while the open games are read. The handler of that read owns the list.
  using Waiting = std::vector<std::pair<Payer, Reply<std::string>>>;
  std::weak_ptr<Waiting> waitingForOpenGames;
  int64_t nextUpdate = 0;
};

}  // namespace game::online
