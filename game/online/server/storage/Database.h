#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace game::online {

/// The database took something not: it is full, gone, or can't be written.
struct DatabaseError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The database works, and doesn't take this statement: it breaks a rule of its table, or another server was quicker.
struct StatementError : DatabaseError {
  using DatabaseError::DatabaseError;
};

/// What it has kept is damaged. Nothing but a backup helps.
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

/// SQL that SQLite and PostgreSQL both understand. Values only ever stand in for $1, $2 ...
struct Statement {
  /// A literal: statements are prepared once.
  const char* Sql = "";
  std::vector<Cell> Values;
  /// Where it changes no row, nothing of what was written with it happens either.
  bool MustChange = false;
};

/// One connection to a database. It waits for each answer, so it works on a thread of its own.
class Database {
public:
  virtual ~Database() = default;

  virtual Rows Read(const Statement& statement) = 0;
  /// How many rows it changed.
  virtual int64_t Write(const Statement& statement) = 0;
  /// One after the other, and without waiting for each answer. How many rows the last one changed.
  virtual int64_t WriteAll(std::span<const Statement> statements) {
    int64_t changed = 0;
    for (const auto& statement : statements) changed = Write(statement);
    return changed;
  }
  /// Any thread may call it: nobody waits any more for a database that is gone.
  virtual void Stop() {}
  /// Whether other servers may work with it, too.
  virtual bool IsShared() const { return false; }
};

}  // namespace game::online
