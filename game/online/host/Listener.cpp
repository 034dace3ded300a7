#include "game/online/host/Listener.h"

#include <fmt/format.h>
#include <libpq-fe.h>
#include <poll.h>

#include <chrono>
#include <memory>
#include <utility>

#include "game/online/server/storage/PostgresDatabase.h"

namespace game::online {

namespace {

using namespace std::chrono_literals;

constexpr auto BetweenTries = 200ms;
constexpr int LongestWait = 200;

/// The name of the channel is that of the tables' schema.
constexpr const char* Listen = "DO $$ BEGIN EXECUTE format('LISTEN %I', current_schema()); END $$";

bool run(PGconn* connection, const char* sql) {
  const std::unique_ptr<PGresult, decltype(&PQclear)> result(PQexec(connection, sql), &PQclear);
  const auto status = PQresultStatus(result.get());
  return status == PGRES_COMMAND_OK || status == PGRES_TUPLES_OK;
}

}  // namespace

Listener::Listener(const std::string& address, int64_t server, Handlers handlers)
    : server(server), handlers(std::move(handlers)), connection(PostgresDatabase::Connect(address)) {
  open();
  thread = std::thread([this] { listen(); });
}

Listener::~Listener() {
  isStopping = true;
  thread.join();
  PQfinish(connection);
}

bool Listener::open() {
  return run(connection, Listen) && run(connection, fmt::format("SELECT pg_advisory_lock({})", server).c_str());
}

void Listener::listen() {
  while (!isStopping) {
    if (PQstatus(connection) != CONNECTION_OK) {
      std::this_thread::sleep_for(BetweenTries);
      PQreset(connection);
      if (PQstatus(connection) == CONNECTION_OK && open()) handlers.OnReturned();
      continue;
    }
    pollfd socket{PQsocket(connection), POLLIN, 0};
    poll(&socket, 1, LongestWait);
    PQconsumeInput(connection);
    while (auto* heard = PQnotifies(connection)) {
      handlers.OnHeard(heard->extra);
      PQfreemem(heard);
    }
  }
}

}  // namespace game::online
