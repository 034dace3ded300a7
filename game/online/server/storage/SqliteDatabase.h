#pragma once

#include <filesystem>
#include <map>
#include <memory>

#include "game/online/server/storage/Database.h"

struct sqlite3;
struct sqlite3_stmt;

namespace game::online {

/// A database in a single file, which is created if it is missing.
class SqliteDatabase : public Database {
public:
  /// Opens the file. The name ":memory:" stands for a database in memory, which ends with this object.
  explicit SqliteDatabase(const std::filesystem::path& file);
  ~SqliteDatabase() override;

  /// Copies the database into a new file. Other connections may write meanwhile.
  void CopyTo(const std::filesystem::path& file);

  Rows Read(const Statement& statement) override;
  int64_t Write(const Statement& statement) override;

private:
  void close();
  sqlite3_stmt* bind(const Statement& statement);
  /// Goes to the next row of the result. Returns whether there is one.
  bool step(sqlite3_stmt* prepared);

  sqlite3* database = nullptr;
  /// The prepared statements, by the address of their SQL.
  std::map<const char*, sqlite3_stmt*> prepared;
};

}  // namespace game::online
