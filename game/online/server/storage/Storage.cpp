#include "game/online/server/storage/Storage.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/storage/Log.h"
#include "game/online/server/storage/Tables.h"

namespace game::online {

Storage::Storage(std::unique_ptr<Database> database) : database(std::move(database)) {
  for (const char* table : Tables) this->database->Write({table, {}});
}

void Storage::Read(Statement statement, ReadHandler handler) {
  const std::scoped_lock lock(mutex);
  waiting.push_back({.Statements = {std::move(statement)}, .OnRead = std::move(handler), .OnWritten = {}, .Rows = {}});
}

void Storage::Write(std::vector<Statement> statements, WriteHandler handler) {
  const std::scoped_lock lock(mutex);
  waiting.push_back({.Statements = std::move(statements), .OnRead = {}, .OnWritten = std::move(handler), .Rows = {}});
}

bool Storage::Work() {
  std::vector<Job> jobs;
  {
    const std::scoped_lock lock(mutex);
    jobs.swap(waiting);
  }
  if (jobs.empty()) return false;
  const bool failed = !run(jobs);
  const std::scoped_lock lock(mutex);
  const auto reads = std::ranges::stable_partition(jobs, [=](const Job& job) { return !failed || job.OnWritten; });
  waiting.insert(waiting.begin(), std::move_iterator(reads.begin()), std::move_iterator(reads.end()));
  done.insert(done.end(), std::move_iterator(jobs.begin()), std::move_iterator(reads.begin()));
  return !failed;
}

bool Storage::Deliver() {
  std::vector<Job> finished;
  {
    const std::scoped_lock lock(mutex);
    finished.swap(done);
  }
  for (const auto& job : finished) {
    if (job.OnRead) job.OnRead(job.Rows);
    if (job.OnWritten) job.OnWritten(job.Result);
  }
  return !finished.empty();
}

bool Storage::run(std::vector<Job>& jobs) {
  try {
    database->Write({"BEGIN", {}});
    for (auto& job : jobs) {
      if (job.OnRead) {
        job.Rows = database->Read(job.Statements.front());
      } else {
        write(job);
      }
    }
    database->Write({"COMMIT", {}});
    if (std::exchange(hasFailed, false)) engine::LogWarning("The database works again.");
    return true;
  } catch (const DatabaseError& error) {
    if (!std::exchange(hasFailed, true)) engine::LogError("The database failed, and is tried again: {}", error.what());
  }
  for (auto& job : jobs) job.Result = WriteResult::Failed;
  try {
    database->Write({"ROLLBACK", {}});
  } catch (const DatabaseError&) {  // It had ended by itself.
  }
  return false;
}

void Storage::write(Job& job) {
  database->Write({"SAVEPOINT job", {}});
  job.Result = WriteResult::Written;
  for (const auto& statement : job.Statements) {
    if (database->Write(statement) > 0 || !statement.MustChange) continue;
    job.Result = WriteResult::Refused;
    database->Write({"ROLLBACK TO SAVEPOINT job", {}});
    break;
  }
  database->Write({"RELEASE SAVEPOINT job", {}});
}

}  // namespace game::online
