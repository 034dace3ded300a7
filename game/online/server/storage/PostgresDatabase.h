#pragma once

#include <map>
#include <memory>
#include <string>

#include "game/online/server/storage/Database.h"

struct pg_conn;
struct pg_result;

namespace game::online {

/// A database that several servers can share. A lost connection is opened again with the next statement.
class PostgresDatabase : public Database {
public:
  /// "postgresql://user@host/name", or any other address that libpq knows.
  explicit PostgresDatabase(const std::string& address);
  ~PostgresDatabase() override;

  Rows Read(const Statement& statement) override;
  int64_t Write(const Statement& statement) override;

private:
  struct ResultDeleter {
    void operator()(pg_result* result) const;
  };
  using Result = std::unique_ptr<pg_result, ResultDeleter>;

  Result run(const Statement& statement);
  /// Throws what the database says against it.
  Result checked(pg_result* result, const char* sql);

  pg_conn* connection = nullptr;
  /// Their names there, by the address of their literal.
  std::map<const char*, std::string> prepared;
};

}  // namespace game::online
