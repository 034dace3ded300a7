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
  /// `address` is "postgresql://user@host/name", or any other connection string of libpq. Throws DatabaseError.
  explicit PostgresDatabase(const std::string& address);

  struct Closer {
    void operator()(pg_conn* connection) const;
  };
  using Connection = std::unique_ptr<pg_conn, Closer>;
  /// Opens a connection. Throws DatabaseError. If either end crashes or freezes, the other one notices it within
  /// seconds and gives up what was under way.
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
  /// Finds out whether the last transaction was committed, after the connection was lost during its COMMIT. Waits until
  /// the database can be reached again.
  bool hasCommitted();
  /// Opens the connection if there is none. Throws within a transaction, because that was lost with its connection.
  void connect();
  /// Closes the connection and throws a DatabaseError.
  [[noreturn]] void lose(const std::string& why);
  Result run(const Statement& statement);
  /// Waits for the next result of what was sent. It is null behind the last result of each statement. While the program
  /// ends, the connection is given up if the database doesn't answer for some seconds.
  Result nextResult();
  /// Waits for all results of a statement, and returns the last one.
  Result lastResult();
  /// Prepares the statement if that hasn't been done yet, and returns its name in the database.
  std::string prepare(const Statement& statement);
  /// Returns the result if the statement succeeded. Otherwise throws an error with the database's message.
  Result checked(Result result, const char* sql);

  const std::string address;
  /// Null after the connection was lost.
  Connection connection;
  bool isInTransaction = false;
  std::atomic<bool> isStopping = false;
  /// Whether the connection was given up because the database didn't answer while the program ended.
  bool isFrozen = false;
  /// The names of the prepared statements, by the address of their SQL.
  std::map<const char*, std::string> prepared;
  /// A random name for this connection. Each transaction that changes something stores its number under it, for
  /// hasCommitted.
  std::string writer;
  int64_t commits = 0;
  bool hasChanged = false;
};

}  // namespace game::online
