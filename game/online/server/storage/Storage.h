#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <span>
#include <string_view>

#include "engine/storage/RareLog.h"
#include "game/online/server/Payer.h"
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

/// Writes about one subject that build on each other: after one that wasn't written, none of the later ones is. Several
/// servers that write about one subject wait for each other.
struct Chain {
  std::string Subject;
  int64_t Number = 0;
};

/// What the server keeps. Everything is asked and written in order; all that waits is written with one commit. Nobody
/// is told of anything before it is written.
class Storage {
public:
  /// The handler may take the rows along.
  using ReadHandler = std::function<void(Rows& rows)>;
  using WriteHandler = std::function<void(WriteResult result)>;

  /// Counts microseconds. Any thread may call it.
  using Clock = int64_t (*)();
  static int64_t SteadyClock();

  /// Makes the tables that are missing. It waits until the database answers.
  explicit Storage(std::unique_ptr<Database> database, Clock clock = SteadyClock);

  /// Carries out those of these statements that this database has not carried out before, each in a transaction of its
  /// own. An added part of the server makes its tables with it, before it reads or writes anything.
  void Make(std::span<const char* const> texts);

  /// Sees all that was written before. It waits until the database answers. A wrong statement gets no answer.
  void Read(Statement statement, ReadHandler handler);
  /// All of them, or none. Where a statement could break a rule of its table, say ON CONFLICT.
  void Write(std::vector<Statement> statements, WriteHandler handler, Chain chain = {});
  /// What nobody waits for: it is tried until the database takes it.
  void Write(std::vector<Statement> statements) { Write(std::move(statements), {}); }

  /// Does a job on somebody's account, with whatever it asks and writes, and all that follows from that. Jobs within
  /// jobs may have payers of their own.
  void DoFor(Payer payer, std::string_view what, const std::function<void()>& job);
  const Payer& CurrentPayer() const { return payer; }
  /// Returns a function that calls the handler later, on the account of whoever pays now. Until then, the request
  /// doesn't count as under way: it waits for others.
  template <typename Handler>
  auto KeepPayer(std::string_view what, Handler handler) {
    return [this, what, handler = std::move(handler), kept = Payer{payer.Person, payer.Network, {}}](auto&&... values) {
      DoFor(kept, what, [&] { handler(values...); });
    };
  }
  /// The statements that were asked or written on nobody's account.
  const std::set<std::string_view>& Unpaid() const { return unpaid; }

  /// Whether other servers may write to the same database.
  bool IsShared() const { return isShared; }

  /// Does all that waits, on whatever thread calls it. False when there was nothing, or the database failed. Throws
  /// DamagedDatabase where it will never work again.
  bool Work();
  /// Calls the handlers of what has been done, on the thread of the server. Whether there were any.
  bool Deliver();
  /// Any thread may call it: from now on, nobody waits for a database that is gone.
  void Stop() { database->Stop(); }

private:
  struct Job {
    std::vector<Statement> Statements;
    ReadHandler OnRead;
    WriteHandler OnWritten;
    online::Chain Chain;
    online::Rows Rows;
    WriteResult Result = WriteResult::Failed;
    online::Payer Payer;
    int64_t Took = 0;
  };

  /// Writes these statements in one transaction, while no other server makes tables.
  void makeAlone(const std::vector<Statement>& statements);

  Job& add(std::vector<Statement> statements);

  static bool isRead(const Job& job) { return job.OnRead != nullptr; }
  /// False when the database failed.
  bool run(std::span<Job> jobs);
  /// In one transaction.
  void transact(std::span<Job> jobs);
  void rollBack(std::span<Job> jobs);
  /// Does the reads of a failed batch by themselves: on a full disk, reading goes on.
  void readAgain(std::span<Job> jobs);
  /// On a full disk, short statements may still succeed.
  void noticeSuccess(std::span<const Job> jobs);
  /// What builds on this won't be written.
  void breakChain(const Job& job);
  void write(Job& job);

  std::unique_ptr<Database> database;
  const Clock clock;
  const bool isShared;
  /// SQLite lets nobody write any more who has read before somebody else wrote.
  const Statement begin;
  engine::RareLog log;
  /// Until it has worked again for a while.
  std::optional<std::chrono::steady_clock::time_point> failedAt;
  /// By their subjects.
  std::map<std::string, int64_t> brokenChains;
  Payer payer;
  /// The time that jobs within the current one have taken, in microseconds.
  int64_t tookWithin = 0;
  std::set<std::string_view> unpaid;
  std::mutex mutex;
  std::vector<Job> waiting;
  std::vector<Job> done;
};

}  // namespace game::online
