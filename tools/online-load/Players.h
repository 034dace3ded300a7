#pragma once

#include <functional>
#include <memory>

#include "engine/connection/WebSocketLine.h"
#include "game/online/client/RoomClient.h"
#include "game/online/server/storage/Database.h"
#include "tests/game/online/service/RoomScreen.h"

namespace load {

/// Accounts with open sessions, written straight into a new server's database: to sign up thousands would take longer
/// than the trial.
void WriteAccounts(std::unique_ptr<game::online::Database> database, int count);

/// That of such an account.
std::string TokenOf(int account);

int64_t NowInMicroseconds();

/// What a trial has found out.
struct Findings {
  /// From the author's request to another member's hearing of it, in microseconds.
  std::vector<int64_t> Latencies;
  int64_t Moves = 0;
  int64_t Returns = 0;
  /// Moves that a client was told of and that were missing when he came back.
  int64_t Lost = 0;
  /// Clients that gave up.
  int64_t GaveUp = 0;
};

/// Four people at a game, which they really play, by chance.
class Table {
public:
  static constexpr int Seats = 4;

  /// Each connection goes to the server that is named next.
  using NextServer = std::function<const engine::ServerAddress&()>;

  Table(int number, const NextServer& server, const std::shared_ptr<engine::LineThreads>& threads, Findings& findings);

  void Serve();
  /// Whether all are there and the game has begun.
  bool IsPlaying() const { return playing; }
  /// Whoever's turn it is moves.
  void Move();
  /// Whether nobody is on his way back.
  bool IsComplete() const;
  /// All hold the same room.
  bool IsAlike() const;

private:
  struct Seat {
    std::unique_ptr<game::online::Connection> Line;
    std::unique_ptr<game::online::RoomClient> Rooms;
    /// The last step that this client was told of.
    int64_t Told = 0;
    std::vector<engine::Subscription> Subscriptions;
  };

  void signIn(size_t seat);
  void enter(size_t seat);
  void beginAgain();
  void hear(Seat& seat, const game::online::RoomStep& step, const game::online::RoomEvent& event);
  void comeBack(Seat& seat);
  /// By whoever may make it.
  bool send(const game::MoveInfo& move);

  std::string name;
  int firstAccount;
  Findings& findings;
  std::vector<Seat> seats;
  bool playing = false;
  /// One game for all of them: it is as the last one who moved sees it.
  game::RoomScreen screen;
  /// While a move is under way, when it was sent.
  int64_t sentAt = 0;
};

}  // namespace load
