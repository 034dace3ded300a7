#pragma once

#include <filesystem>

namespace game::online {

/// Locks a data folder, so that no second server uses its database. The operating system frees the lock when the
/// program ends, even after a crash.
class FolderLock {
public:
  /// Takes the lock. Throws std::runtime_error with the process number of the other server if one has it, or
  /// std::system_error if nothing can be written in the folder.
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

private:
  int handle;
};

}  // namespace game::online
