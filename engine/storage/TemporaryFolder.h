/*
 * Gives each object a folder of its own below the system's temporary folder and deletes it with
 * all its contents in the destructor. Copies are ruled out, as two objects would delete the same
 * folder.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

/// A new, empty folder that is deleted with this object.
class TemporaryFolder {
public:
  TemporaryFolder() {
    std::string name = std::filesystem::temp_directory_path() / "tolvarine-XXXXXX";
    // mkdtemp writes the final letters over the X's, so it needs a string that can be changed.
    path = ::mkdtemp(name.data());
  }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  std::filesystem::path operator/(std::string_view name) const { return path / name; }
  const std::filesystem::path& Path() const { return path; }

private:
  std::filesystem::path path;
};

}  // namespace engine
