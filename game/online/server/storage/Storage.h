#pragma once

#include <functional>
#include <memory>
#include <mutex>

#include "game/online/server/storage/Database.h"

namespace game::online {

enum class WriteResult {
  /// It is on the disk.
  Written,
  /// A statement that must change something changed nothing: no part of it was written.
  Refused,
  /// The database failed. No part of it was written.
  Failed,
};

/// What the server keeps. Everything is asked and written in order; all that waits is written with one commit. Nobody
/// is told of anything before it is written.
class Storage {
public:
  using ReadHandler = std::function<void(const Rows& rows)>;
  using WriteHandler = std::function<void(WriteResult result)>;

  /// Makes the tables that are missing.
  explicit Storage(std::unique_ptr<Database> database);

  /// Sees all that was written before. It waits until the database answers.
  void Read(Statement statement, ReadHandler handler);
  /// All of them, or none. A statement that breaks a rule of its table fails all that is written with it: say ON
  /// CONFLICT.
  void Write(std::vector<Statement> statements, WriteHandler handler);

  /// Does all that waits, on whatever thread calls it. False when there was nothing, or the database failed.
  bool Work();
  /// Calls the handlers of what has been done, on the thread of the server. Whether there were any.
  bool Deliver();

private:
  struct Job {
    std::vector<Statement> Statements;
    ReadHandler OnRead;
    WriteHandler OnWritten;
    online::Rows Rows;
    WriteResult Result = WriteResult::Failed;
  };

  /// False when the database failed: nothing was written.
  bool run(std::vector<Job>& jobs);
  void write(Job& job);

  std::unique_ptr<Database> database;
  bool hasFailed = false;
  std::mutex mutex;
  std::vector<Job> waiting;
  std::vector<Job> done;
};

}  // namespace game::online
