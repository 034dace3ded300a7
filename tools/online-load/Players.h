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

/// Accounts with open sessions, written straight into a new server's database: to sign up thousands would take longer
/// than the trial.
void WriteAccounts(std::unique_ptr<game::online::Database> database, int count);

/// That of such an account.
std::string TokenOf(int account);

/// What a trial has found out. Times are in microseconds.
struct Findings {
  /// From the author's request to another member's hearing of it.
  std::vector<int64_t> Moves;
  /// The same from the word of the last one who is ready.
  std::vector<int64_t> Starts;
  /// From a broken connection to the place in the room.
  std::vector<int64_t> Returns;
  /// What the server did.
  int64_t MovesMade = 0;
  /// Moves by the rules that it didn't take.
  int64_t Refused = 0;
  /// What somebody was told of and a room doesn't hold.
  int64_t Lost = 0;
  /// What was said once and stands there twice.
  std::set<std::string> Doubles;
  /// Faults after which somebody waited too long.
  int64_t Late = 0;
  /// Clients that gave up.
  int64_t GaveUp = 0;
};

/// Four people who play one game after the other, and talk.
class Table {
public:
  static constexpr int Seats = 4;

  /// Each connection goes to the server that is named next.
  using NextServer = std::function<const engine::ServerAddress&()>;

  Table(int number, const NextServer& server, const std::shared_ptr<engine::LineThreads>& threads, Findings& findings);

  void Serve();
  /// Whether all are there and know how to go on.
  bool IsPlaying() const { return !moves.empty(); }
  /// Whether anything is under way.
  bool IsBusy() const { return isBusy; }
  /// When all were there last, and had heard the same.
  int64_t RestedAt() const { return restedAt; }
  /// Whoever's turn it is moves. Once in a while somebody says something, or loses his connection.
  void Move(std::mt19937& chance);
  const game::online::RoomState& Room() const { return *seats[0].Rooms->Room(); }
  /// Whether all hold the same game and the same chat as this room.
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
  /// For another game, where none runs.
  void getReady(Seat& seat);
  void makeNextMove();
  /// Something that was never said before.
  void speak(Seat& seat);
  void ask(Seat& seat, game::online::RoomEventCode what, const std::string& text, std::function<void(bool done)> then);
  void hear(Seat& seat, const game::online::RoomStep& step, const game::online::RoomEvent& event);
  void comeBack(Seat& seat);
  /// Somebody was told that it has happened.
  void note(int64_t step, game::online::RoomEventCode what, const std::string& text);
  /// How much of that the room doesn't hold.
  int64_t countLost();
  /// How often the room holds these words.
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
  /// When somebody asked for something last, and whether he waits for the answer.
  int64_t askedAt = 0;
  bool isAsking = false;
  /// Moves by their steps, and the last line of the chat. Whoever has come back may have lost some.
  std::map<int64_t, std::string> toldMoves;
  std::string toldLine;
  bool isSomebodyBack = false;
  int64_t lines = 0;
  /// What somebody has said and got no answer to: he looks whether it is there, and else says it again.
  std::string unanswered;
};

}  // namespace load
