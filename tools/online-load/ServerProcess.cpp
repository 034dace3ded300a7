#include "ServerProcess.h"

#include <fmt/format.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <map>
#include <stdexcept>

#include "engine/storage/Log.h"
#include "game/online/host/ServerProgram.h"

namespace load {

ServerProcess::ServerProcess(std::filesystem::path folder, std::string database, uint16_t port)
    : folder(std::move(folder)), database(std::move(database)), address{.Host = {}, .Port = port, .Mark = {}} {
  Start();
}

ServerProcess::~ServerProcess() {
  Kill();
}

int ServerProcess::Serve(int count, char** words) {
  // The debug log names each task for which all players had to wait too long. Only a new longest time of each kind is
  // printed.
  std::map<std::string, int, std::less<>> longest;
  engine::SetLogSink([&longest](engine::LogLevel level, std::string_view text) {
    const auto colon = text.rfind(": ");
    if (level != engine::LogLevel::Debug || colon == std::string_view::npos) return;
    auto& known = longest[std::string(text.substr(0, colon))];
    const int time = std::atoi(text.data() + colon + 2);
    if (time <= known) return;
    known = time;
    fmt::print(stderr, "{}\n", text);
  });
  return game::online::RunServerProgram(count, words);
}

void ServerProcess::Start() {
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  const auto port = std::to_string(address.Port);
  int output[2];
  if (pipe(output) != 0) throw std::runtime_error("No pipe could be made");
  process = fork();
  if (process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(output[1], STDOUT_FILENO);
    setenv("PLAY", "./play", 1);
    // Closes the inherited sockets of the players, since the server needs the file handles.
    close_range(STDERR_FILENO + 1, ~0U, 0);
    execl(program.c_str(), program.c_str(), AsServer.data(), "--data", folder.c_str(), "--port", port.c_str(),
          database.empty() ? nullptr : "--database", database.c_str(), nullptr);
    _exit(1);
  }
  close(output[1]);
  // The server prints its address when it is ready.
  std::string said;
  for (char letter = 0; !said.ends_with("\n\n") || said.find("./play") == std::string::npos; said += letter) {
    if (read(output[0], &letter, 1) != 1) throw std::runtime_error("The server didn't start");
  }
  close(output[0]);
  const auto from = said.find("./play ") + 7;
  const auto found = engine::ServerAddress::Parse(std::string_view(said).substr(from, said.find('\n', from) - from));
  address = found.value();
  address.Host = "127.0.0.1";
}

void ServerProcess::Kill() {
  if (process <= 0) return;
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
  process = 0;
}

void ServerProcess::Freeze() {
  isFrozen = kill(process, SIGSTOP) == 0;
}

void ServerProcess::Wake() {
  kill(process, SIGCONT);
  isFrozen = false;
}

Usage ServerProcess::Used() const {
  Usage usage;
  std::string word;
  std::ifstream stat(fmt::format("/proc/{}/stat", process));
  for (int field = 1; stat >> word; ++field) {
    constexpr int UserTime = 14;
    constexpr int SystemTime = 15;
    if (field == UserTime || field == SystemTime) {
      usage.Seconds += std::stod(word) / static_cast<double>(sysconf(_SC_CLK_TCK));
    }
  }
  std::ifstream status(fmt::format("/proc/{}/status", process));
  while (status >> word) {
    if (word == "VmRSS:" && status >> word) usage.Megabytes = std::stod(word) / 1024;
  }
  std::ifstream io(fmt::format("/proc/{}/io", process));
  while (io >> word) {
    if (word == "write_bytes:" && io >> word) usage.WrittenMegabytes = std::stod(word) / 1e6;
  }
  return usage;
}

}  // namespace load
