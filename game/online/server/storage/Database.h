#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace game::online {

/// The database can't carry out anything at the moment: its disk is full, for example, or the connection is lost.
struct DatabaseError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The database works but rejects this statement, which for example violates a constraint.
struct StatementError : DatabaseError {
  using DatabaseError::DatabaseError;
};

/// The database is damaged, and only a backup helps.
struct DamagedDatabase : DatabaseError {
  using DatabaseError::DatabaseError;
};

/// A packed record in a column of type BYTEA.
struct Blob {
  std::string Data;
  friend bool operator==(const Blob&, const Blob&) = default;
};

using Cell = std::variant<std::monostate, int64_t, std::string, Blob>;
using Row = std::vector<Cell>;
using Rows = std::vector<Row>;

/// An SQL statement that both SQLite and PostgreSQL understand. Values are only passed as parameters: $1, $2 and so on.
struct Statement {
  /// It must be a string literal: statements are prepared once for each address.
  const char* Sql = "";
  std::vector<Cell> Values;
  /// Whether the statement has to change a row. If it changes none, everything that was to be written with it is rolled
  /// back.
  bool MustChange = false;
};

/// A connection to a database. Its calls block until the database has answered, so it is used on a thread of its own.
/// They throw DatabaseError.
class Database {
public:
  virtual ~Database() = default;

  virtual Rows Read(const Statement& statement) = 0;
  /// Returns how many rows the statement has changed.
  virtual int64_t Write(const Statement& statement) = 0;
  /// Carries out statements in order, without waiting for each answer where the database allows that. Returns how many
  /// rows the last one has changed.
  virtual int64_t WriteAll(std::span<const Statement> statements) {
    int64_t changed = 0;
    for (const auto& statement : statements) changed = Write(statement);
    return changed;
  }
  /// Ends waiting for a database that doesn't answer. Any thread may call it.
  virtual void Stop() {}
  /// Whether other servers may use the same database.
  virtual bool IsShared() const { return false; }
};

}  // namespace game::online
