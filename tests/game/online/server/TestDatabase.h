#pragma once

#include <unistd.h>

#include <cstdlib>
#include <memory>
#include <string>

#include "game/online/server/storage/PostgresDatabase.h"
#include "game/online/server/storage/SqliteDatabase.h"

namespace game::online {

/// An empty database that is deleted after the test. It is in memory, unless the environment variable TEST_DATABASE
/// names a PostgreSQL server.
class TestDatabase {
public:
  explicit TestDatabase(const char* server = std::getenv("TEST_DATABASE")) {
    if (!server) return;
    if (!std::getenv("PGHOST")) throw DatabaseError("skipped: only tools/with-postgres starts a PostgreSQL");
    static int count = 0;
    schema = "test_" + std::to_string(getpid()) + "_" + std::to_string(++count);
    address = std::string(server) + "?options=-csearch_path%3D" + schema;
    PostgresDatabase(address).Write({("CREATE SCHEMA " + schema).c_str(), {}});
  }
  ~TestDatabase() {
    if (!address.empty()) PostgresDatabase(address).Write({("DROP SCHEMA " + schema + " CASCADE").c_str(), {}});
  }
  TestDatabase(const TestDatabase&) = delete;
  TestDatabase& operator=(const TestDatabase&) = delete;

  const std::string& Address() const { return address; }
  std::unique_ptr<Database> Open() const {
    if (address.empty()) return std::make_unique<SqliteDatabase>(":memory:");
    return std::make_unique<PostgresDatabase>(address);
  }

private:
  std::string schema;
  std::string address;
};

}  // namespace game::online
