#pragma once

#include <sys/types.h>

#include <filesystem>
#include <string_view>

#include "engine/connection/ServerAddress.h"

namespace load {

/// The resources that a process has used so far.
struct Usage {
  double Seconds = 0;
  double Megabytes = 0;
  double WrittenMegabytes = 0;
};

/// The real server in a process of its own, which can be killed at any instant and started again on the same data.
class ServerProcess {
public:
  /// Starts the server. `database` is the address of its database; if it is empty, the server uses a database file in
  /// `folder`.
  ServerProcess(std::filesystem::path folder, std::string database, uint16_t port);
  ~ServerProcess();

  /// The first argument with which this program runs as the server, by calling Serve.
  static constexpr std::string_view AsServer = "--serve";
  static int Serve(int count, char** words);

  void Start();
  void Kill();
  /// Suspends the process. Its connections stay open.
  void Freeze();
  void Wake();
  Usage Used() const;
  bool Answers() const { return process > 0 && !isFrozen; }
  const engine::ServerAddress& Address() const { return address; }

private:
  std::filesystem::path folder;
  std::string database;
  engine::ServerAddress address;
  pid_t process = 0;
  bool isFrozen = false;
};

}  // namespace load
