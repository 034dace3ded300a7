#pragma once

#include <filesystem>

namespace game::online {

/// Locks a data folder, so that no second server uses its database. The operating system frees the lock when the
/// program ends, even after a crash.
class FolderLock {
public:
  /// Takes the lock. If another server has it, throws std::runtime_error with the process number of that server. If
  /// nothing can be written in the folder, throws std::system_error.
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

private:
  int handle;
};

}  // namespace game::online
