#include "game/online/server/storage/SqliteDatabase.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

namespace game::online {

namespace {

/// Settings for each connection. With them, a transaction is on the disk when its COMMIT returns.
constexpr const char* Settings[] = {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL",
                                    "PRAGMA wal_autocheckpoint = 16000", "PRAGMA foreign_keys = ON"};

Cell readCell(sqlite3_stmt* row, int column) {
  const auto text = [&] {
    const auto* data = static_cast<const char*>(sqlite3_column_blob(row, column));
    return std::string(data ? data : "", static_cast<size_t>(sqlite3_column_bytes(row, column)));
  };
  switch (sqlite3_column_type(row, column)) {
    case SQLITE_NULL:
      return {};
    case SQLITE_INTEGER:
      return int64_t{sqlite3_column_int64(row, column)};
    case SQLITE_BLOB:
      return Blob{text()};
    default:
      return text();
  }
}

/// Makes the database readable only by its owner, because it holds e-mail addresses and password hashes. SQLite gives
/// its additional files the same rights.
void keepSecret(const std::filesystem::path& file) {
  if (file == ":memory:") return;
  const int made = open(file.c_str(), O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (made >= 0) ::close(made);
  for (const char* part : {"", "-wal", "-shm"}) chmod((file.string() + part).c_str(), S_IRUSR | S_IWUSR);
}

/// Waits a millisecond. SQLite calls this function again and again while another connection holds the lock, until it
/// returns 0 after some seconds to give up. With longer pauses, a busy server could get the lock first each time.
int waitForOthers(void*, int looks) {
  constexpr int MostLooks = 5'000;
  sqlite3_sleep(1);
  return looks < MostLooks ? 1 : 0;
}

[[noreturn]] void fail(int result, const char* sql, const char* why) {
  const auto text = fmt::format("{} (in: {})", why, sql);
  switch (result) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
      throw DamagedDatabase(text);
    case SQLITE_ERROR:
    case SQLITE_CONSTRAINT:
    case SQLITE_MISMATCH:
    case SQLITE_RANGE:
    case SQLITE_TOOBIG:
      throw StatementError(text);
    default:
      throw DatabaseError(text);
  }
}

}  // namespace

SqliteDatabase::SqliteDatabase(const std::filesystem::path& file) {
  keepSecret(file);
  const int opened = sqlite3_open(file.c_str(), &database);
  const std::string why = opened == SQLITE_OK ? "" : sqlite3_errmsg(database);
  if (opened != SQLITE_OK) {
    sqlite3_close(database);
    throw DatabaseError(fmt::format("{} can't be opened: {}", file.string(), why));
  }
  sqlite3_busy_handler(database, waitForOthers, nullptr);
  try {
    for (const char* setting : Settings) Read({setting, {}});
  } catch (const DatabaseError&) {
    close();
    throw;
  }
}

SqliteDatabase::~SqliteDatabase() {
  close();
}

void SqliteDatabase::close() {
  for (const auto& [sql, statement] : prepared) sqlite3_finalize(statement);
  sqlite3_close(database);
}

void SqliteDatabase::CopyTo(const std::filesystem::path& file) {
  keepSecret(file);
  Read({"VACUUM INTO $1", {file.string()}});
}

Rows SqliteDatabase::Read(const Statement& statement) {
  auto* const running = bind(statement);
  Rows rows;
  while (step(running)) {
    auto& row = rows.emplace_back();
    for (int column = 0; column < sqlite3_column_count(running); ++column) row.push_back(readCell(running, column));
  }
  return rows;
}

int64_t SqliteDatabase::Write(const Statement& statement) {
  const int before = sqlite3_total_changes(database);
  auto* const running = bind(statement);
  while (step(running)) {
  }
  return sqlite3_total_changes(database) - before;
}

sqlite3_stmt* SqliteDatabase::bind(const Statement& statement) {
  auto*& known = prepared[statement.Sql];
  if (!known) {
    const int result = sqlite3_prepare_v3(database, statement.Sql, -1, SQLITE_PREPARE_PERSISTENT, &known, nullptr);
    if (result != SQLITE_OK) fail(result, statement.Sql, sqlite3_errmsg(database));
  }
  sqlite3_clear_bindings(known);
  for (size_t i = 0; i < statement.Values.size(); ++i) {
    const int place = sqlite3_bind_parameter_index(known, fmt::format("${}", i + 1).c_str());
    const auto& value = statement.Values[i];
    if (const auto* number = std::get_if<int64_t>(&value)) {
      sqlite3_bind_int64(known, place, *number);
    } else if (const auto* text = std::get_if<std::string>(&value)) {
      sqlite3_bind_text64(known, place, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
    } else if (const auto* blob = std::get_if<Blob>(&value)) {
      sqlite3_bind_blob64(known, place, blob->Data.data(), blob->Data.size(), SQLITE_STATIC);
    }
  }
  return known;
}

bool SqliteDatabase::step(sqlite3_stmt* running) {
  const int result = sqlite3_step(running);
  if (result == SQLITE_ROW) return true;
  const std::string why = result == SQLITE_DONE ? "" : sqlite3_errmsg(database);
  sqlite3_reset(running);
  if (result != SQLITE_DONE) fail(result, sqlite3_sql(running), why.c_str());
  return false;
}

}  // namespace game::online
