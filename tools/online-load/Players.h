#pragma once

#include <functional>
#include <memory>
#include <random>

#include "engine/connection/WebSocketLine.h"
#include "game/online/client/RoomClient.h"
#include "game/online/server/storage/Database.h"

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

/// Four people at a game. Its moves are as long as real ones, and so are its saves, but nobody reads them.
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
  void Move(std::mt19937& chance);
  /// Whether nobody is on his way back.
  bool IsComplete() const;
  /// All hold the same room.
  bool IsAlike() const;

private:
  struct Seat {
    std::unique_ptr<game::online::Connection> Line;
    std::unique_ptr<game::online::RoomClient> Rooms;
    /// The highest move that this client has heard of.
    int32_t Told = 0;
    /// Own moves that the server hasn't answered.
    int32_t UnderWay = 0;
    std::vector<engine::Subscription> Subscriptions;
  };

  void signIn(size_t seat);
  void enter(size_t seat);
  void hear(Seat& seat, const game::online::RoomStep& step, const game::online::RoomEvent& event);
  void comeBack(Seat& seat);

  std::string name;
  int firstAccount;
  Findings& findings;
  std::vector<Seat> seats;
  bool playing = false;
  int32_t moves = 0;
};

}  // namespace load
