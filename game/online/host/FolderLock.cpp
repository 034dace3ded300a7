#include "game/online/host/FolderLock.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <array>
#include <cstring>
#include <stdexcept>
#include <system_error>

namespace game::online {

FolderLock::FolderLock(const std::filesystem::path& folder)
    : handle(open((folder / "server.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR)) {
  if (handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) == 0) {
    const auto process = fmt::format("{}\n", getpid());
    if (ftruncate(handle, 0) == 0 && pwrite(handle, process.data(), process.size(), 0) > 0) return;
  }
  const int error = errno;
  std::array<char, 16> owner{};
  if (error == EWOULDBLOCK) (void)!pread(handle, owner.data(), owner.size() - 1, 0);
  close(handle);
  if (error != EWOULDBLOCK) {
    throw std::system_error(error, std::generic_category(), (folder / "server.lock").string() + " cannot be written");
  }
  throw std::runtime_error(
      fmt::format("{} is not free: the server with the process number {:.{}} uses it. End that one, or name another "
                  "folder with --data.",
                  folder.string(), owner.data(), std::strcspn(owner.data(), "\n")));
}

FolderLock::~FolderLock() {
  close(handle);
}

}  // namespace game::online
