#pragma once

#include <functional>
#include <memory>
#include <random>
#include <string>

#include "Players.h"
#include "ServerProcess.h"
#include "engine/storage/TemporaryFolder.h"

namespace load {

struct Wishes {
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

/// Servers of its own, with people who play there.
class Trial {
public:
  explicit Trial(const Wishes& wishes);

  /// Whether nothing went wrong.
  bool Run();

private:
  /// What may go wrong with a server or the database.
  struct Fault {
    const char* What;
    std::function<void()> Begin;
    std::function<void()> End;
    /// How long it took after each end until everybody went on.
    std::vector<int64_t> Waits = {};
  };

  std::unique_ptr<game::online::Database> openDatabase() const;
  /// Of those that answer, as whatever stands before them chooses.
  const engine::ServerAddress& nextServer();
  const std::shared_ptr<engine::LineThreads>& threadsOf(size_t number);

  void serve();
  /// Moves come evenly over time, each in a random game.
  void playUntil(const std::function<bool()>& isEnough);
  void playFor(double seconds);

  void begin();
  void measure();
  void showRooms();
  /// One thing after the other, while games go on.
  void letFail();
  std::vector<Fault> faults();
  /// Once nobody moves any more, all hold what they were told, also after the servers have read it anew.
  bool compare();

  Wishes wishes;
  engine::TemporaryFolder folder;
  std::vector<std::unique_ptr<ServerProcess>> servers;
  size_t lastServer = 0;
  /// The one that has a fault.
  ServerProcess* broken = nullptr;
  std::vector<std::shared_ptr<engine::LineThreads>> threads;
  Findings findings;
  std::vector<std::unique_ptr<Table>> tables;
  size_t part = 0;
  std::mt19937 chance;
};

}  // namespace load
