#pragma once

#include <gtest/gtest.h>

#include "game/online/host/ServerInProcess.h"
#include "game/online/server/storage/Tables.h"
#include "tests/game/online/server/TestDatabase.h"

namespace game::online {

class UnsteadyDatabase : public Database {
public:
  UnsteadyDatabase(std::unique_ptr<Database> database, const bool& fails)
      : database(std::move(database)), fails(fails) {}

  Rows Read(const Statement& statement) override {
    check();
    return database->Read(statement);
  }
  int64_t Write(const Statement& statement) override {
    // What it has begun it still ends.
    if (std::string_view(statement.Sql) != "ROLLBACK") check();
    return database->Write(statement);
  }
  int64_t WriteAll(std::span<const Statement> statements) override {
    check();
    return database->WriteAll(statements);
  }
  bool IsShared() const override { return database->IsShared(); }

private:
  void check() const {
    if (fails) throw DatabaseError("the disk is full");
  }

  std::unique_ptr<Database> database;
  const bool& fails;
};

/// What a server of a test keeps.
struct LocalDatabase {
  /// While it is set, nothing can be read or written.
  bool DatabaseFails = false;
  TestDatabase Database;
};

/// A server in the process of a test.
class LocalServer : public LocalDatabase, public ServerInProcess {
public:
  explicit LocalServer(std::vector<MakePart> more = {})
      : ServerInProcess(std::make_unique<UnsteadyDatabase>(Database.Open(), DatabaseFails), 1'800'000'000'000,
                        std::move(more)) {}

  /// A newer version of it starts with the same database.
  void Update() {
    storage.Make(Tables);
    Restart();
  }

  /// What it asks and writes on nobody's account.
  const std::set<std::string_view>& Unpaid() const { return storage.Unpaid(); }

  /// What the database holds, once nothing waits any more.
  Rows Look(Statement statement) {
    Rows found;
    storage.Read(std::move(statement), [&found](const Rows& rows) { found = rows; });
    while (Serve()) {
    }
    return found;
  }
};

}  // namespace game::online
