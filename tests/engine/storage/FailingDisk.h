#pragma once

#include <filesystem>
#include <mutex>
#include <set>
#include <system_error>

#include "engine/storage/Disk.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {

/// The exception that stands for a power cut. Nothing reaches the disk after it.
struct PowerCut : std::exception {};

/// A disk on which a chosen step fails. Each change of a file takes several steps: writing, synchronising, renaming.
class FailingDisk : public Disk {
public:
  enum class Fault {
    /// Only the chosen step fails.
    Refused,
    /// The disk gets full: half of the bytes are written, and nothing after them.
    Full,
    /// The step and all later ones throw PowerCut. Files that were not synchronised lose half of their contents.
    Cut,
  };

  /// `step` is the number of the step that fails, from 0.
  FailingDisk(Fault fault, int step) : fault(fault), left(step) {}

  /// Whether the chosen step was reached.
  bool HasFailed() const {
    const std::lock_guard lock(mutex);
    return left < 0;
  }

protected:
  void write(int handle, const std::filesystem::path& file, std::string_view bytes) override {
    const std::lock_guard lock(mutex);
    unsafe.insert(file);
    const bool fails = isFault();
    Disk::write(handle, file, fails ? bytes.substr(0, bytes.size() / 2) : bytes);
    if (fails) fail(file);
  }

  void sync(int handle, const std::filesystem::path& file) override {
    const std::lock_guard lock(mutex);
    if (fault != Fault::Full && isFault()) fail(file);
    unsafe.erase(file);
    Disk::sync(handle, file);
  }

  void rename(const std::filesystem::path& from, const std::filesystem::path& to) override {
    const std::lock_guard lock(mutex);
    if (fault != Fault::Full && isFault()) fail(from);
    Disk::rename(from, to);
    if (unsafe.erase(from)) unsafe.insert(to);
  }

  void remove(const std::filesystem::path& file) override {
    const std::lock_guard lock(mutex);
    if (fault != Fault::Full && isFault()) fail(file);
    Disk::remove(file);
  }

private:
  bool isFault() {
    --left;
    return left == -1 || (left < -1 && fault != Fault::Refused);
  }

  [[noreturn]] void fail(const std::filesystem::path& file) {
    if (fault == Fault::Cut) {
      for (const auto& path : unsafe) std::filesystem::resize_file(path, std::filesystem::file_size(path) / 2);
      unsafe.clear();
      throw PowerCut();
    }
    const auto reason = fault == Fault::Full ? std::errc::no_space_on_device : std::errc::io_error;
    throw std::system_error(std::make_error_code(reason), file.string() + " cannot be written");
  }

  mutable std::mutex mutex;
  const Fault fault;
  int left;
  std::set<std::filesystem::path> unsafe;
};

}  // namespace engine
