#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <string>

#include "game/online/server/storage/Database.h"

struct pg_conn;
struct pg_result;

namespace game::online {

/// A database that several servers can share. After any failure but that of a single statement, the connection is
/// closed. The next transaction, or the next statement outside of one, opens a new one.
class PostgresDatabase : public Database {
public:
  /// "postgresql://user@host/name", or any other address that libpq knows.
  explicit PostgresDatabase(const std::string& address);

  struct Closer {
    void operator()(pg_conn* connection) const;
  };
  using Connection = std::unique_ptr<pg_conn, Closer>;
  /// Throws DatabaseError. Where this machine or that of the database dies or freezes, the other one notices it within
  /// seconds, and nobody waits for what was under way.
  static Connection Connect(const std::string& address);

  Rows Read(const Statement& statement) override;
  int64_t Write(const Statement& statement) override;
  int64_t WriteAll(std::span<const Statement> statements) override;
  void Stop() override { isStopping = true; }
  bool IsShared() const override { return true; }

private:
  struct ResultDeleter {
    void operator()(pg_result* result) const;
  };
  using Result = std::unique_ptr<pg_result, ResultDeleter>;

  void commit();
  /// Whether the last transaction was written, where the connection was lost over it. Waits until it is back.
  bool hasCommitted();
  /// Opens the connection if there is none. Throws in the midst of a transaction, which was lost with its connection.
  void connect();
  /// Closes the connection and throws a DatabaseError.
  [[noreturn]] void lose(const std::string& why);
  Result run(const Statement& statement);
  /// The name under which the database knows it.
  std::string prepare(const Statement& statement);
  /// Throws what the database says against it.
  Result checked(pg_result* result, const char* sql);

  const std::string address;
  /// Null after it was lost.
  Connection connection;
  bool isInTransaction = false;
  std::atomic<bool> isStopping = false;
  /// Their names there, by the address of their literal.
  std::map<const char*, std::string> prepared;
  /// With each transaction that changes something, its number is written under this name.
  std::string writer;
  int64_t commits = 0;
  bool hasChanged = false;
};

}  // namespace game::online
