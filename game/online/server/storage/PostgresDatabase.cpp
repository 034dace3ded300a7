#include "game/online/server/storage/PostgresDatabase.h"

#include <fmt/format.h>
#include <libpq-fe.h>

#include <boost/endian/conversion.hpp>
#include <iterator>

namespace game::online {

namespace {

/// The numbers that PostgreSQL has for its types.
enum Type : Oid { Any = 0, Bytea = 17, Int8 = 20, Int4 = 23, Text = 25 };

constexpr int Binary = 1;

/// What the address doesn't say itself. A machine that has gone is noticed within seconds.
constexpr const char* Names[] = {
    "connect_timeout", "tcp_user_timeout", "keepalives_idle", "application_name", "client_encoding", "dbname", nullptr};
constexpr const char* Values[] = {"5", "10000", "5", "tolvarine-server", "UTF8", nullptr, nullptr};
constexpr size_t AddressPlace = 5;

/// As values travel.
struct Parameters {
  explicit Parameters(const std::vector<Cell>& cells) {
    numbers.reserve(cells.size());
    for (const auto& cell : cells) {
      if (const auto* number = std::get_if<int64_t>(&cell)) {
        numbers.push_back(boost::endian::native_to_big(*number));
        add(Int8, reinterpret_cast<const char*>(&numbers.back()), sizeof(int64_t));
      } else if (const auto* text = std::get_if<std::string>(&cell)) {
        add(Text, text->data(), text->size());
      } else if (const auto* blob = std::get_if<Blob>(&cell)) {
        add(Bytea, blob->Data.data(), blob->Data.size());
      } else {
        add(Any, nullptr, 0);
      }
    }
  }

  std::vector<Oid> Types;
  std::vector<const char*> Data;
  std::vector<int> Sizes;
  std::vector<int> Formats;

private:
  void add(Type type, const char* data, size_t size) {
    Types.push_back(type);
    Data.push_back(data);
    Sizes.push_back(static_cast<int>(size));
    Formats.push_back(Binary);
  }

  std::vector<int64_t> numbers;
};

Cell ReadCell(const PGresult* result, int row, int column) {
  if (PQgetisnull(result, row, column)) return {};
  const auto* data = PQgetvalue(result, row, column);
  const auto* bytes = reinterpret_cast<const unsigned char*>(data);
  const auto size = static_cast<size_t>(PQgetlength(result, row, column));
  switch (PQftype(result, column)) {
    case Int8:
      return int64_t{boost::endian::load_big_s64(bytes)};
    case Int4:
      return int64_t{boost::endian::load_big_s32(bytes)};
    case Bytea:
      return Blob{{data, size}};
    case Text:
      return std::string(data, size);
    default:
      throw DatabaseError(fmt::format("Column {} has a type that isn't used here", PQfname(result, column)));
  }
}

}  // namespace

void PostgresDatabase::ResultDeleter::operator()(pg_result* result) const {
  PQclear(result);
}

PostgresDatabase::PostgresDatabase(const std::string& address) {
  std::vector<const char*> values(std::begin(Values), std::end(Values));
  values[AddressPlace] = address.c_str();
  connection = PQconnectdbParams(Names, values.data(), true);
  PQsetNoticeProcessor(
      connection, [](void*, const char*) {}, nullptr);
  if (PQstatus(connection) == CONNECTION_OK) return;
  const std::string why = PQerrorMessage(connection);
  PQfinish(connection);
  throw DatabaseError(why);
}

PostgresDatabase::~PostgresDatabase() {
  PQfinish(connection);
}

Rows PostgresDatabase::Read(const Statement& statement) {
  const auto result = run(statement);
  Rows rows(static_cast<size_t>(PQntuples(result.get())));
  for (int row = 0; row < PQntuples(result.get()); ++row) {
    for (int column = 0; column < PQnfields(result.get()); ++column) {
      rows[static_cast<size_t>(row)].push_back(ReadCell(result.get(), row, column));
    }
  }
  return rows;
}

int64_t PostgresDatabase::Write(const Statement& statement) {
  const auto result = run(statement);
  return std::atoll(PQcmdTuples(result.get()));
}

PostgresDatabase::Result PostgresDatabase::run(const Statement& statement) {
  if (PQstatus(connection) != CONNECTION_OK) {
    prepared.clear();
    PQreset(connection);
    if (PQstatus(connection) != CONNECTION_OK) throw DatabaseError(PQerrorMessage(connection));
  }
  const Parameters parameters(statement.Values);
  const auto count = static_cast<int>(statement.Values.size());
  auto known = prepared.find(statement.Sql);
  if (known == prepared.end()) {
    const auto name = fmt::format("s{}", prepared.size());
    checked(PQprepare(connection, name.c_str(), statement.Sql, count, parameters.Types.data()), statement.Sql);
    known = prepared.emplace(statement.Sql, name).first;
  }
  return checked(PQexecPrepared(connection, known->second.c_str(), count, parameters.Data.data(),
                                parameters.Sizes.data(), parameters.Formats.data(), Binary),
                 statement.Sql);
}

PostgresDatabase::Result PostgresDatabase::checked(pg_result* answer, const char* sql) {
  Result result(answer);
  const auto status = PQresultStatus(answer);
  if (status == PGRES_COMMAND_OK || status == PGRES_TUPLES_OK) return result;
  throw DatabaseError(fmt::format("{}: {}", sql, PQerrorMessage(connection)));
}

}  // namespace game::online
