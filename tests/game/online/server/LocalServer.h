#pragma once

#include <gtest/gtest.h>

#include "game/online/host/ServerInProcess.h"
#include "game/online/server/storage/Tables.h"
#include "tests/game/online/server/TestDatabase.h"

namespace game::online {

/// A database that fails as a test wants it.
class UnsteadyDatabase : public Database {
public:
  struct Trouble {
    /// Whether all reads and writes fail.
    bool DatabaseFails = false;
    /// Whether WriteAll fails, as on a full disk.
    bool DiskIsFull = false;
  };

  UnsteadyDatabase(std::unique_ptr<Database> database, const Trouble& trouble)
      : database(std::move(database)), trouble(trouble) {}

  Rows Read(const Statement& statement) override {
    check();
    return database->Read(statement);
  }
  int64_t Write(const Statement& statement) override {
    // A transaction can still be rolled back.
    if (std::string_view(statement.Sql) != "ROLLBACK") check();
    return database->Write(statement);
  }
  int64_t WriteAll(std::span<const Statement> statements) override {
    check();
    if (trouble.DiskIsFull) throw DatabaseError("the disk is full");
    return database->WriteAll(statements);
  }
  bool IsShared() const override { return database->IsShared(); }

private:
  void check() const {
    if (trouble.DatabaseFails) throw DatabaseError("the database is away");
  }

  std::unique_ptr<Database> database;
  const Trouble& trouble;
};

/// The database of a test's server.
struct LocalDatabase : UnsteadyDatabase::Trouble {
  TestDatabase Database;
};

/// A server in the process of a test.
class LocalServer : public LocalDatabase, public ServerInProcess {
public:
  explicit LocalServer(std::vector<MakePart> more = {})
      : ServerInProcess(std::make_unique<UnsteadyDatabase>(Database.Open(), *this), 1'800'000'000'000,
                        std::move(more)) {}

  /// The statements that the server has carried out without a payer, the user to whom their time is charged.
  const std::set<std::string_view>& Unpaid() const { return storage.Unpaid(); }

  /// Reads from the database, after the server has done all that waits.
  Rows Look(Statement statement) {
    Rows found;
    storage.Read(std::move(statement), [&found](const Rows& rows) { found = rows; });
    while (Serve()) {
    }
    return found;
  }
};

}  // namespace game::online
