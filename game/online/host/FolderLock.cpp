#include "game/online/host/FolderLock.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <array>
#include <cstring>
#include <stdexcept>

namespace game::online {

FolderLock::FolderLock(const std::filesystem::path& folder)
    : handle(open((folder / "server.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR)) {
  if (handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) == 0) {
    const auto process = fmt::format("{}\n", getpid());
    if (ftruncate(handle, 0) == 0 && pwrite(handle, process.data(), process.size(), 0) > 0) return;
  }
  const int error = errno;
  std::array<char, 16> owner{};
  if (handle >= 0 && error == EWOULDBLOCK) (void)!pread(handle, owner.data(), owner.size() - 1, 0);
  close(handle);
  const auto why = error == EWOULDBLOCK ? fmt::format(
                                              "the server with the process number {:.{}} uses it. End that "
                                              "one, or name another folder with --data",
                                              owner.data(), std::strcspn(owner.data(), "\n"))
                                        : std::strerror(error);
  throw std::runtime_error(fmt::format("{} is not free: {}.", folder.string(), why));
}

FolderLock::~FolderLock() {
  close(handle);
}

}  // namespace game::online
