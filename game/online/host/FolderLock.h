#pragma once

#include <filesystem>

namespace game::online {

/// Keeps a second server out of a folder, whose database it would disturb. It ends with the program, however that ends.
class FolderLock {
public:
  /// Throws std::runtime_error, which says who has the folder.
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

private:
  int handle;
};

}  // namespace game::online
