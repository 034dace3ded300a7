#include "Trial.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <thread>

#include "OpenRoom.h"
#include "Siege.h"
#include "Times.h"
#include "engine/storage/FileLimit.h"
#include "engine/storage/Log.h"
#include "game/online/server/storage/PostgresDatabase.h"
#include "game/online/server/storage/SqliteDatabase.h"

namespace load {

using namespace game::online;
using namespace std::chrono_literals;

namespace {

constexpr int64_t Second = 1'000'000;
/// How long players may have to wait after a fault, in microseconds. A longer wait is an error of the server.
constexpr int64_t Patience = 10 * Second;

/// The script that restarts the database of tools/with-postgres.
constexpr const char* RestartDatabase = "\"$PGHOST/restart\" ";
constexpr const char* CutConnections =
    "SELECT count(pg_terminate_backend(pid)) FROM pg_stat_activity "
    "WHERE backend_type = 'client backend' AND pid <> pg_backend_pid()";

/// How many games the limit for open files allows. Each player needs a connection here and one at the server, which
/// also needs some files itself.
int mostGames() {
  constexpr size_t Spared = 110;
  return static_cast<int>((std::max(engine::RaiseFileLimit(), Spared) - Spared) / Table::Seats);
}

}  // namespace

Trial::Trial(const TrialOptions& options) : options(options) {
  if (const int most = mostGames(); options.Games > most) {
    throw std::runtime_error(fmt::format("This machine lets a program open files for {} games only", most));
  }
  if (options.Servers > 1 && options.Database.empty()) throw std::runtime_error("Several servers need a --database");
  WriteAccounts(openDatabase(), std::max(options.Games * Table::Seats, options.Rooms));
  // The ports depend on the process, since several tests may run on one machine.
  const int firstPort = 10'000 + getpid() % 2'000 * 10;
  for (int i = 0; i < options.Servers; ++i) {
    const auto own = i == 0 ? folder.Path() : folder.Path() / std::to_string(i);
    servers.push_back(std::make_unique<ServerProcess>(own, options.Database, static_cast<uint16_t>(firstPort + i)));
  }
}

bool Trial::Run() {
  if (options.Rooms > 0) {
    showRooms();
    return true;
  }
  begin();
  if (options.Kill > 0 || options.Freeze > 0) {
    letFail();
  } else {
    measure();
  }
  return compare();
}

std::unique_ptr<Database> Trial::openDatabase() const {
  if (!options.Database.empty()) return std::make_unique<PostgresDatabase>(options.Database);
  return std::make_unique<SqliteDatabase>(folder.Path() / "server.sqlite");
}

const engine::ServerAddress& Trial::nextServer() {
  for (size_t i = 0; i < servers.size() && !servers[++lastServer % servers.size()]->Answers(); ++i) {
  }
  return servers[lastServer % servers.size()]->Address();
}

/// The threads for the connections of a table. Tables use several local addresses, since a server limits how many
/// clients of one address sign in at the same time.
const std::shared_ptr<engine::LineThreads>& Trial::threadsOf(size_t number) {
  constexpr size_t Networks = 8;
  if (threads.size() < Networks) {
    threads.push_back(std::make_shared<engine::LineThreads>(1, fmt::format("127.0.0.{}", threads.size() + 1)));
  }
  return threads[number % threads.size()];
}

void Trial::serve() {
  // Each call serves all tables with pending requests, but only one in `Parts` of the others.
  constexpr size_t Parts = 16;
  part = (part + 1) % Parts;
  for (size_t i = 0; i < tables.size(); ++i) {
    if (i % Parts == part || tables[i]->IsBusy()) tables[i]->Serve();
  }
  std::this_thread::sleep_for(500us);
}

void Trial::playUntil(const std::function<bool()>& isEnough) {
  const auto between = static_cast<int64_t>(options.Pace * Second / options.Games);
  for (auto next = NowInMicroseconds(); !isEnough();) {
    for (; next < NowInMicroseconds(); next += between) tables[chance() % tables.size()]->Move(chance);
    serve();
  }
}

void Trial::playFor(double seconds) {
  playUntil(
      [end = NowInMicroseconds() + static_cast<int64_t>(seconds * Second)] { return NowInMicroseconds() >= end; });
}

void Trial::begin() {
  constexpr size_t AtOnce = 50;
  const auto start = NowInMicroseconds();
  for (size_t waiting = 1; waiting > 0;) {
    waiting = std::ranges::count_if(tables, [](const auto& table) { return !table->IsPlaying(); });
    if (std::ssize(tables) < options.Games && waiting++ < AtOnce) {
      tables.push_back(std::make_unique<Table>(
          tables.size(), [this]() -> auto& { return nextServer(); }, threadsOf(tables.size()), findings));
    }
    serve();
    if (findings.GaveUp > 0) throw std::runtime_error("The server doesn't take all players");
  }
  fmt::print("{} games of four have begun within {:.1f} s\n", options.Games,
             static_cast<double>(NowInMicroseconds() - start) / Second);
  TellColumns();
  Tell("games begun", std::exchange(findings, {}).Starts);
}

void Trial::measure() {
  std::vector<Usage> before;
  std::vector<engine::ServerAddress> addresses;
  for (const auto& server : servers) {
    before.push_back(server->Used());
    addresses.push_back(server->Address());
  }
  {
    std::optional<Siege> siege;
    if (!options.Attack.empty()) siege.emplace(options.Attack, addresses);
    playFor(options.Seconds);
  }
  Tell("moves", findings.Moves);
  Tell("returns", findings.Returns);
  if (!findings.Starts.empty()) Tell("further games", findings.Starts);
  const auto moves = static_cast<double>(std::max<int64_t>(findings.MovesMade, 1));
  for (size_t i = 0; i < servers.size(); ++i) {
    const auto after = servers[i]->Used();
    const double seconds = after.Seconds - before[i].Seconds;
    fmt::print(
        "Server {} used {:.2f} cores and {:.0f} MB; for each of {} moves, {:.2f} ms of a core and {:.1f} KB written\n",
        i + 1, seconds / options.Seconds, after.Megabytes, findings.MovesMade, seconds / moves * 1e3,
        (after.WrittenMegabytes - before[i].WrittenMegabytes) / moves * 1e3);
  }
}

std::vector<Trial::Fault> Trial::faults() {
  const auto restart = [](const char* mode) {
    if (std::system((std::string(RestartDatabase) + mode).c_str()) != 0) {
      throw std::runtime_error("Only the database of tools/with-postgres can be restarted");
    }
  };
  std::vector<Fault> all = {{"a server died", [this] { broken->Kill(); }, [this] { broken->Start(); }}};
  if (options.Kill > 0) return all;
  all.push_back({"a server froze", [this] { broken->Freeze(); }, [this] { broken->Wake(); }});
  if (options.Database.empty()) return all;
  all.push_back({"the database restarted", [] {}, [=] { restart("fast"); }});
  all.push_back({"the database died", [] {}, [=] { restart("immediate"); }});
  all.push_back({"it lost its connections", [] {}, [this] { openDatabase()->Read({CutConnections, {}}); }});
  return all;
}

void Trial::letFail() {
  auto all = faults();
  const auto end = NowInMicroseconds() + options.Seconds * Second;
  for (int i = 0; options.Kill > 0 ? i < options.Kill : NowInMicroseconds() < end; ++i) {
    playFor(std::uniform_real_distribution(0.1, 1.0)(chance));
    auto& fault = all[chance() % all.size()];
    broken = servers[chance() % servers.size()].get();
    fault.Begin();
    playFor(std::uniform_real_distribution(0.05, std::max(0.5, options.Freeze))(chance));
    fault.End();
    const auto ended = NowInMicroseconds();
    playUntil([&] {
      return NowInMicroseconds() > ended + 4 * Patience ||
             std::ranges::all_of(tables, [ended](const auto& table) { return table->RestedAt() > ended; });
    });
    fault.Waits.push_back(NowInMicroseconds() - ended);
    if (fault.Waits.back() > Patience) engine::LogError("Somebody waited too long after {}", fault.What);
  }
  for (const auto& fault : all) {
    Tell(fault.What, fault.Waits);
    findings.Late += std::ranges::count_if(fault.Waits, [](int64_t wait) { return wait > Patience; });
  }
}

void Trial::showRooms() {
  std::vector<std::unique_ptr<OpenRoom>> rooms;
  for (int i = 0; i < options.Rooms; ++i) {
    rooms.push_back(std::make_unique<OpenRoom>(i, nextServer(), threadsOf(i)));
  }
  fmt::print("To look at the rooms:  hands --server {}\n", servers.front()->Address().Text());
  const auto end = NowInMicroseconds() + options.Seconds * Second;
  const auto between = static_cast<int64_t>(options.Pace * Second / options.Rooms);
  for (auto next = NowInMicroseconds(); NowInMicroseconds() < end;) {
    for (; next < NowInMicroseconds(); next += between) rooms[chance() % rooms.size()]->Change(chance);
    for (const auto& room : rooms) room->Serve();
    std::this_thread::sleep_for(1ms);
  }
  fmt::print("{} rooms were open at the end\n",
             std::ranges::count_if(rooms, [](const auto& room) { return room->IsOpen(); }));
}

bool Trial::compare() {
  const auto gather = [this] {
    const auto start = NowInMicroseconds();
    const auto isThere = [start](const auto& table) { return table->RestedAt() > start; };
    while (!std::ranges::all_of(tables, isThere) && NowInMicroseconds() < start + 4 * Patience) serve();
    return std::ranges::all_of(tables, isThere);
  };
  bool isSound = gather();
  std::vector<RoomState> told;
  for (const auto& table : tables) told.push_back(table->Room());
  if (options.Kill > 0 || options.Freeze > 0) {
    for (const auto& server : servers) server->Kill();
    for (const auto& server : servers) server->Start();
    isSound &= gather();
  }
  int different = 0;
  for (size_t i = 0; i < tables.size(); ++i) different += !tables[i]->Holds(told[i]);
  fmt::print("Gave up: {}; moves refused: {}; lost: {}; done twice: {}; waited too long: {}; differ: {}\n",
             findings.GaveUp, findings.Refused, findings.Lost, findings.Doubles.size(), findings.Late, different);
  const auto wrong = findings.GaveUp + findings.Refused + findings.Lost + std::ssize(findings.Doubles) + findings.Late;
  return isSound && wrong + different == 0;
}

}  // namespace load
