#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <string>

#include "game/online/server/storage/Database.h"

struct pg_conn;
struct pg_result;

namespace game::online {

/// A PostgreSQL database, which several servers can share. The connection is closed after each failure, unless only a
/// single statement was rejected. The next transaction, or the next statement outside of one, opens a new connection.
class PostgresDatabase : public Database {
public:
  /// Opens the database. `address` is "postgresql://user@host/name", or any other connection string of libpq. Throws
  /// DatabaseError.
  explicit PostgresDatabase(const std::string& address);

  struct Closer {
    void operator()(pg_conn* connection) const;
  };
  using Connection = std::unique_ptr<pg_conn, Closer>;
  /// Opens a connection. Throws DatabaseError. If this program or the database crashes or freezes, the other end
  /// notices it within seconds and gives up the unfinished transaction.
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
  /// Returns whether the last transaction was committed, after the connection was lost during its COMMIT. Waits until
  /// the database can be reached again.
  bool hasCommitted();
  /// Opens the connection if there is none. Throws DatabaseError if a transaction had begun, because it was lost with
  /// its connection.
  void connect();
  /// Closes the connection and throws a DatabaseError.
  [[noreturn]] void lose(const std::string& why);
  Result run(const Statement& statement);
  /// Waits for the next result of the statements that were sent, and returns it. After the last result of each
  /// statement comes null. If the program is ending and the database doesn't answer for some seconds, the connection is
  /// given up.
  Result nextResult();
  /// Waits for all results of a statement, and returns the last one.
  Result lastResult();
  /// Prepares the statement if that hasn't been done yet.
  void prepare(const Statement& statement);
  /// Sends the statement to the database, prepared or not.
  void send(const Statement& statement);
  /// Returns the result if the statement succeeded. Otherwise throws an error with the database's message.
  Result checked(Result result, const char* sql);

  const std::string address;
  /// The open connection; null after it was lost.
  Connection connection;
  bool isInTransaction = false;
  std::atomic<bool> isStopping = false;
  /// Whether the connection was given up because the database didn't answer while the program ended.
  bool isFrozen = false;
  /// The names of the prepared statements, by the address of their SQL.
  std::map<const char*, std::string> prepared;
  /// A random name for this connection. Each transaction that changes something stores its number under this name, so
  /// that hasCommitted can find it.
  std::string writer;
  int64_t commits = 0;
  bool hasChanged = false;
};

}  // namespace game::online
