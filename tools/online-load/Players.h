#pragma once

#include <functional>
#include <future>
#include <map>
#include <memory>
#include <random>
#include <set>

#include "NextMoves.h"
#include "engine/connection/WebSocketLine.h"
#include "game/online/client/RoomClient.h"
#include "game/online/server/storage/Database.h"
#include "tests/game/online/server/FragileLine.h"

namespace load {

/// Writes accounts with open sessions into the database of a new server. To sign up thousands of users would take
/// longer than the test.
void WriteAccounts(std::unique_ptr<game::online::Database> database, int count);

/// The session token of an account that WriteAccounts has written. `account` is its number.
std::string TokenOf(int account);

/// The results of a test. Times are in microseconds.
struct Findings {
  /// The times from the request with a move until another client receives the move.
  std::vector<int64_t> Moves;
  /// The times from the request of the last player to be ready until a client receives the start of the game.
  std::vector<int64_t> Starts;
  /// The times from the loss of a connection until the player is back in the room.
  std::vector<int64_t> Returns;
  /// The number of moves that the server accepted.
  int64_t MovesMade = 0;
  /// The number of legal moves that the server refused.
  int64_t Refused = 0;
  /// The number of moves and chat lines that a client was told of, but that the room doesn't contain.
  int64_t Lost = 0;
  /// Chat lines that were sent once, but are in the room twice.
  std::set<std::string> Doubles;
  /// The number of faults after which a player had to wait too long.
  int64_t Late = 0;
  /// The number of clients that gave up.
  int64_t GaveUp = 0;
};

/// A room with four simulated players, who play one game after the other and chat.
class Table {
public:
  static constexpr int Seats = 4;

  /// Returns the server for the next connection.
  using NextServer = std::function<const engine::ServerAddress&()>;

  Table(int number, const NextServer& server, const std::shared_ptr<engine::LineThreads>& threads, Findings& findings);

  void Serve();
  /// Whether the next moves are known, so that the game can go on.
  bool IsPlaying() const { return !moves.empty(); }
  /// Whether a request or a new connection is pending.
  bool IsBusy() const { return isBusy; }
  /// The last time at which all players were connected and had the same state, in microseconds.
  int64_t RestedAt() const { return restedAt; }
  /// Makes the next move. Now and then sends a chat line or breaks a connection instead.
  void Move(std::mt19937& chance);
  /// The room as the first player has it. It's empty if he isn't there.
  const game::online::RoomState& Room() const {
    static const game::online::RoomState none;
    const auto* room = seats[0].Rooms->Room();
    return room ? *room : none;
  }
  /// Whether all clients have the same game and the same chat as `room`.
  bool Holds(const game::online::RoomState& room) const;

private:
  struct Seat {
    std::unique_ptr<game::online::Connection> Line;
    std::unique_ptr<game::online::RoomClient> Rooms;
    game::online::FragileLine* Wire = nullptr;
    int64_t BrokenAt = 0;
    std::vector<engine::Subscription> Subscriptions;
  };

  void signIn(size_t seat);
  void enter(size_t seat);
  /// Reports the player as ready for another game, if none runs.
  void getReady(Seat& seat);
  /// Prepares the next game, after each player has reported that he has seen the last one's result.
  void prepareAnotherGame();
  void makeNextMove();
  /// Sends a chat line that is different from all others.
  void speak(Seat& seat);
  void ask(Seat& seat, game::online::RoomEventCode what, const std::string& text, std::function<void(bool done)> then);
  void hear(Seat& seat, const game::online::RoomStep& step, const game::online::RoomEvent& event);
  void comeBack(Seat& seat);
  /// Records what a client was told, so that countLost can check it.
  void note(int64_t step, game::online::RoomEventCode what, const std::string& text);
  /// How many of the recorded moves and chat lines the room doesn't contain.
  int64_t countLost();
  /// How often the room contains a chat line.
  static int64_t countLines(const game::online::RoomState& room, const std::string& text);
  bool isAtRest() const;

  std::string name;
  int firstAccount;
  Findings& findings;
  std::vector<Seat> seats;
  std::deque<NextMove> moves;
  std::future<std::deque<NextMove>> finding;
  int64_t restedAt = 0;
  bool isBusy = true;
  /// The time of the last request in microseconds, and whether its answer is pending.
  int64_t askedAt = 0;
  bool isAsking = false;
  /// What clients were told: moves by their steps, and the last chat line. This is checked after each return of a
  /// player.
  std::map<int64_t, std::string> toldMoves;
  std::string toldLine;
  bool isSomebodyBack = false;
  int64_t lines = 0;
  /// A chat line without an answer yet. It's sent again if the room doesn't contain it.
  std::string unanswered;
};

}  // namespace load
