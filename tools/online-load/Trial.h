#pragma once

#include <functional>
#include <memory>
#include <random>
#include <string>

#include "Players.h"
#include "ServerProcess.h"
#include "engine/storage/TemporaryFolder.h"

namespace load {

struct TrialOptions {
  int Games = 100;
  int Seconds = 30;
  double Pace = 20;
  int Servers = 1;
  int Kill = 0;
  double Freeze = 0;
  int Rooms = 0;
  std::string Attack;
  std::string Database;
};

/// A load test. It starts its own servers, and simulated players who use them.
class Trial {
public:
  explicit Trial(const TrialOptions& options);

  /// Runs the test. Returns whether there were no errors.
  bool Run();

private:
  /// A fault of a server or of the database, which the test causes.
  struct Fault {
    const char* What;
    std::function<void()> Begin;
    std::function<void()> End;
    /// How long all players needed to go on after each end of the fault, in microseconds.
    std::vector<int64_t> Waits = {};
  };

  std::unique_ptr<game::online::Database> openDatabase() const;
  /// The server for the next connection: in turn, one of those that answer, as a load balancer would choose.
  const engine::ServerAddress& nextServer();
  const std::shared_ptr<engine::LineThreads>& threadsOf(size_t number);

  void serve();
  /// Plays until `isEnough` returns true. Moves are spread evenly over time, each in a random game.
  void playUntil(const std::function<bool()>& isEnough);
  void playFor(double seconds);

  void begin();
  void measure();
  void showRooms();
  /// Causes random faults one after the other, while the games go on.
  void letFail();
  std::vector<Fault> faults();
  /// Checks at the end that all clients still have the state that they were told, also after a restart of the servers.
  /// Prints all errors, and returns whether there were none.
  bool compare();

  TrialOptions options;
  engine::TemporaryFolder folder;
  std::vector<std::unique_ptr<ServerProcess>> servers;
  size_t lastServer = 0;
  /// The server that the present fault affects.
  ServerProcess* broken = nullptr;
  std::vector<std::shared_ptr<engine::LineThreads>> threads;
  Findings findings;
  std::vector<std::unique_ptr<Table>> tables;
  size_t part = 0;
  std::mt19937 chance;
};

}  // namespace load
