#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Reads and writes whole files so that a crash, a power cut or a full disk never leaves half a file behind. A failure
/// throws std::system_error, whose message names the file. Several threads and programs may write at the same time.
class Disk {
public:
  enum class Access { Everybody, OwnerOnly };

  virtual ~Disk() = default;

  /// The contents of the file; nullopt when there is none.
  std::optional<std::string> Read(const std::filesystem::path& file) const;
  /// Replaces the contents of the file. The file holds the earlier contents until the new ones are safe on the disk.
  void Write(const std::filesystem::path& file, std::string_view contents, Access access = Access::Everybody);
  /// Replaces the contents by what `change` returns. `change` gets the earlier contents, or nullopt where there is no
  /// file. The folder is locked meanwhile, so that no other write gets lost.
  void Update(const std::filesystem::path& file, const std::function<std::string(std::optional<std::string>)>& change);
  /// Renames a file within its folder. A file that already has this name is replaced.
  void Rename(const std::filesystem::path& file, const std::string& name);
  void Remove(const std::filesystem::path& file);

private:
  class FolderLock;
  void replace(const FolderLock& lock, const std::filesystem::path& file, std::string_view contents, Access access);

protected:
  // The steps of a change to a file. Tests override them to let a step fail.
  virtual void write(int handle, const std::filesystem::path& file, std::string_view bytes);
  virtual void sync(int handle, const std::filesystem::path& file);
  virtual void rename(const std::filesystem::path& from, const std::filesystem::path& to);
  virtual void remove(const std::filesystem::path& file);
};

}  // namespace engine
