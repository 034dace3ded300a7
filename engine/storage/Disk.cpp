/*
 * Replaces whole files by writing the new contents to a neighbouring file and renaming that over
 * the old one. Writers hold an flock on the folder, while Read takes no lock, as a rename shows it
 * either the old file or the new one. The order is contents, sync of the file, rename, sync of the
 * folder: the name must not reach the disk before the bytes it stands for. Steps that fail throw
 * through fail.
 */
#include "engine/storage/Disk.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <system_error>
#include <utility>

namespace engine {

namespace {

using Path = std::filesystem::path;

// Takes the reason from errno, so no other call may come between the failure and this one.
[[noreturn]] void fail(const Path& file, const char* what) {
  throw std::system_error(errno, std::generic_category(), file.string() + " cannot be " + what);
}

// Owns a file descriptor. It can't be copied, as two owners would close the same number twice.
class Handle {
public:
  Handle(const Path& file, int flags, const char* purpose, mode_t mode = 0)
      : handle(::open(file.c_str(), flags | O_CLOEXEC, mode)) {
    if (handle < 0) fail(file, purpose);
  }
  ~Handle() { ::close(handle); }
  Handle(const Handle&) = delete;
  Handle& operator=(const Handle&) = delete;
  operator int() const { return handle; }

private:
  int handle;
};

Path folderOf(const Path& file) {
  return file.has_parent_path() ? file.parent_path() : ".";
}

}  // namespace

/// An exclusive lock on a folder against other writers, for as long as the object exists. On file systems without
/// locks, the object does nothing.
class Disk::FolderLock : public Handle {
public:
  explicit FolderLock(const Path& folder) : Handle(folder, O_RDONLY | O_DIRECTORY, "opened") {
    // A signal can interrupt the wait, which then starts again. Closing the descriptor in ~Handle
    // releases the lock.
    while (::flock(*this, LOCK_EX) < 0 && errno == EINTR) {
    }
  }
};

std::optional<std::string> Disk::Read(const Path& file) const try {
  const Handle handle(file, O_RDONLY, "read");
  std::string contents;
  struct stat status {};
  // The size is only a hint; the loop below reads to the end, whatever the length turns out to be.
  if (::fstat(handle, &status) == 0 && S_ISREG(status.st_mode)) contents.reserve(static_cast<size_t>(status.st_size));
  char buffer[1 << 16];
  for (;;) {
    const auto size = ::read(handle, buffer, sizeof buffer);
    if (size == 0) return contents;
    if (size > 0) contents.append(buffer, static_cast<size_t>(size));
    if (size < 0 && errno != EINTR) fail(file, "read");
  }
} catch (const std::system_error& error) {
  // A missing folder on the way to the file gives this error, too.
  if (error.code() == std::errc::no_such_file_or_directory) return std::nullopt;
  throw;
}

void Disk::Write(const Path& file, std::string_view contents, Access access) {
  std::filesystem::create_directories(folderOf(file));
  // The temporary lock lives until the end of this statement, so it covers the whole replacement.
  replace(FolderLock(folderOf(file)), file, contents, access);
}

void Disk::Update(const Path& file, const std::function<std::string(std::optional<std::string>)>& change) {
  std::filesystem::create_directories(folderOf(file));
  const FolderLock lock(folderOf(file));
  // `change` runs under the lock and must not write to the same folder itself: a second FolderLock
  // would wait for this one forever.
  replace(lock, file, change(Read(file)), Access::Everybody);
}

void Disk::replace(const FolderLock& lock, const Path& file, std::string_view contents, Access access) {
  // One name per file is enough while the lock keeps other writers out. O_TRUNC empties what a
  // crash may have left there.
  const Path unfinished = file.string() + ".new";
  try {
    {
      const Handle handle(unfinished, O_WRONLY | O_CREAT | O_TRUNC, "written",
                          access == Access::OwnerOnly ? 0600 : 0644);
      write(handle, unfinished, contents);
      sync(handle, unfinished);
    }
    rename(unfinished, file);
  } catch (const std::system_error&) {
    // With an error code, a failed removal doesn't throw in place of the first error.
    std::error_code ignored;
    std::filesystem::remove(unfinished, ignored);
    throw;
  }
  // The lock is also the folder's descriptor, so this makes the rename itself last. If it fails,
  // the new contents are already in place.
  sync(lock, file);
}

void Disk::Rename(const Path& file, const std::string& name) {
  const FolderLock lock(folderOf(file));
  rename(file, folderOf(file) / name);
  sync(lock, file);
}

void Disk::Remove(const Path& file) {
  if (!std::filesystem::exists(file)) return;
  const FolderLock lock(folderOf(file));
  remove(file);
  sync(lock, file);
}

void Disk::write(int handle, const Path& file, std::string_view bytes) {
  // The system may take fewer bytes than offered: after 4,096 of 10,000, the loop goes on with the
  // other 5,904.
  while (!bytes.empty()) {
    const auto size = ::write(handle, bytes.data(), bytes.size());
    if (size >= 0) bytes.remove_prefix(static_cast<size_t>(size));
    if (size < 0 && errno != EINTR) fail(file, "written");
  }
}

void Disk::sync(int handle, const Path& file) {
  // Folders of some file systems cannot be synchronised and say EINVAL.
  if (::fsync(handle) < 0 && errno != EINVAL) fail(file, "written");
}

void Disk::rename(const Path& from, const Path& to) {
  if (::rename(from.c_str(), to.c_str()) < 0) fail(from, "renamed");
}

void Disk::remove(const Path& file) {
  if (::unlink(file.c_str()) < 0) fail(file, "removed");
}

}  // namespace engine
