#pragma once

#include <filesystem>
#include <map>
#include <memory>

#include "game/online/server/storage/Database.h"

struct sqlite3;
struct sqlite3_stmt;

namespace game::online {

/// One file that needs no set-up.
class SqliteDatabase : public Database {
public:
  /// ":memory:" is a database that goes with this object.
  explicit SqliteDatabase(const std::filesystem::path& file);
  ~SqliteDatabase() override;

  /// Into a new file, while others may write.
  void CopyTo(const std::filesystem::path& file);

  Rows Read(const Statement& statement) override;
  int64_t Write(const Statement& statement) override;

private:
  void close();
  sqlite3_stmt* bind(const Statement& statement);
  /// Whether there is another row.
  bool step(sqlite3_stmt* prepared);

  sqlite3* database = nullptr;
  /// By the address of their literal.
  std::map<const char*, sqlite3_stmt*> prepared;
};

}  // namespace game::online
