/*
 * Keeps the settings in memory and writes changed ones to a JSON file from a background thread.
 * Setters record each change in `settings` and `unsaved` under `mutex` and wake the thread, which
 * calls SavePlayerPrefs to merge the changes into the stored file. A failed save puts its changes
 * back into `unsaved`. The secrets have a file of their own and are loaded or drawn once, on first
 * demand. The remaining functions find, read and write other files in the same folder.
 */
#include "game/foundation/SaveDataHandler_core.h"

#include <fmt/format.h>
#include <pwd.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "engine/storage/Utf8.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/InstallationSecrets.h"
#include "game/foundation/StoredText.h"

namespace game {

namespace {

constexpr std::string_view SettingsFile = "settings.json";
constexpr std::string_view SecretsFile = "installation.secrets";
constexpr std::string_view DownloadsFolder = "downloads";

std::unique_ptr<SaveDataHandler_core> instance;
std::mutex instanceMutex;

// Accepts the variables only if they hold absolute paths, since a relative one would make the
// folder depend on the working directory. Without a usable variable, the user database names the
// home folder.
std::filesystem::path userDataFolder() {
  const auto* data = std::getenv("XDG_DATA_HOME");
  if (data && *data == '/') return std::filesystem::path(data) / "tolvarine";
  const auto* home = std::getenv("HOME");
  if (home && *home == '/') return std::filesystem::path(home) / ".local/share/tolvarine";
  const auto* user = ::getpwuid(::getuid());
  return std::filesystem::path(user ? user->pw_dir : "/nonexistent") / ".local/share/tolvarine";
}

}  // namespace

SaveDataHandler_core::SaveDataHandler_core(Path folder, std::unique_ptr<engine::Disk> disk)
    : folder(std::move(folder)), disk(std::move(disk)) {
  loadSettings();
  // Starts the thread after the settings are loaded, because loadSettings fills the map without
  // taking the lock.
  writer = std::jthread([this](std::stop_token stop) { saveChangesUntil(std::move(stop)); });
}

SaveDataHandler_core::~SaveDataHandler_core() {
  // Ends the thread first. The save below then writes what is left, including changes that the
  // thread failed to write.
  writer.request_stop();
  writer.join();
  SavePlayerPrefs();
}

// The lock lets only one thread create the store. The returned reference is valid until
// SetInstance replaces the store.
SaveDataHandler_core& SaveDataHandler_core::Instance() {
  const std::lock_guard lock(instanceMutex);
  if (!instance) instance = std::make_unique<SaveDataHandler_core>(userDataFolder());
  return *instance;
}

void SaveDataHandler_core::SetInstance(std::unique_ptr<SaveDataHandler_core> store) {
  const std::lock_guard lock(instanceMutex);
  // The earlier store is destroyed after the lock is released, because what it logs may read the settings.
  instance.swap(store);
}

bool SaveDataHandler_core::HasKey(std::string_view key) const {
  const std::lock_guard lock(mutex);
  return settings.contains(key);
}

void SaveDataHandler_core::DeleteKey(std::string_view key) {
  const std::lock_guard lock(mutex);
  const auto found = settings.find(key);
  if (found == settings.end()) return;
  settings.erase(found);
  noteChange(key, std::nullopt);
}

void SaveDataHandler_core::DeleteAll() {
  const std::lock_guard lock(mutex);
  // Empties `settings` first and walks through the old map, which lives until the loop ends, so
  // that the keys stay valid.
  for (const auto& [key, value] : std::exchange(settings, {})) noteChange(key, std::nullopt);
}

void SaveDataHandler_core::set(std::string_view key, Setting value) {
  const std::lock_guard lock(mutex);
  const auto found = settings.find(key);
  // An equal value causes no write to the disk. The same number in another type is a different
  // Setting, and does count as a change.
  if (found != settings.end() && found->second == value) return;
  settings.insert_or_assign(std::string(key), value);
  noteChange(key, std::move(value));
}

// The caller must hold `mutex`. A later change of the same key replaces the earlier one in
// `unsaved`, so `changes` counts them separately for the writer thread.
void SaveDataHandler_core::noteChange(std::string_view key, std::optional<Setting> value) {
  unsaved.insert_or_assign(std::string(key), std::move(value));
  ++changes;
  changed.notify_one();
}

void SaveDataHandler_core::loadSettings() {
  const auto file = GetPathForFile(SettingsFile);
  try {
    const auto text = disk->Read(file);
    if (!text) return;
    for (const auto& [key, value] : nlohmann::json::parse(*text).get<nlohmann::json::object_t>()) {
      // The form of the number decides its type, and get() finds a value only under its own type:
      // 1 is for GetInt, 1.0 for GetFloat. Values of other kinds, such as booleans, are not
      // loaded.
      if (value.is_number_integer()) settings[key] = value.get<int32_t>();
      if (value.is_number_float()) settings[key] = value.get<float>();
      if (value.is_string()) settings[key] = value.get<std::string>();
    }
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(
        fmt::format("{} is put aside, all settings start anew: {}", file.string(), error.what()));
    settings.clear();
    PutAside(file);
  }
}

const InstallationSecrets& SaveDataHandler_core::Secrets() {
  // If loading throws, call_once doesn't count the call as done, and the next one tries again.
  std::call_once(secretsLoaded, [this] { secrets = loadSecrets(); });
  return *secrets;
}

std::unique_ptr<const InstallationSecrets> SaveDataHandler_core::loadSecrets() {
  const auto file = GetPathForFile(SecretsFile);
  try {
    if (const auto stored = disk->Read(file)) return std::make_unique<InstallationSecrets>(*stored);
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} is put aside, passwords and achievements are no longer known: {}",
                                           file.string(), error.what()));
    PutAside(file);
  }
  // Reached if the file is missing or could not be used. A failed write below doesn't stop the
  // program: this run goes on with the drawn secrets.
  const auto stored = InstallationSecrets::Draw();
  try {
    disk->Write(file, stored, engine::Disk::Access::OwnerOnly);
  } catch (const std::system_error& error) {
    ReportUnsaved("Passwords and achievements of this run will not be known to the next", error);
  }
  return std::make_unique<InstallationSecrets>(stored);
}

bool SaveDataHandler_core::PutAside(const Path& file) {
  // A missing file counts as success, so callers need not check for it. Otherwise settings.json,
  // for example, becomes settings.json.damaged.
  if (!std::filesystem::exists(file)) return true;
  try {
    disk->Rename(file, file.filename().string() + ".damaged");
    return true;
  } catch (const std::system_error& error) {
    DebugLogger_core::LogError(error.what());
    return false;
  }
}

/// Writes only the settings that this run has changed, because another copy of the program may have saved other
/// settings meanwhile.
bool SaveDataHandler_core::SavePlayerPrefs() {
  // Held during the whole save and taken before `mutex`, so that an older set of changes can't be
  // written after a newer one.
  const std::lock_guard oneWriter(writing);
  std::unique_lock lock(mutex);
  auto news = std::exchange(unsaved, {});
  // Copied under the lock, which is released before the disk is used. Reading and changing
  // settings therefore doesn't wait for the disk.
  const auto all = settings;
  lock.unlock();
  if (news.empty()) return true;
  try {
    disk->Update(GetPathForFile(SettingsFile), [&](const std::optional<std::string>& stored) {
      // With false as the last argument, text that can't be parsed gives a discarded value instead
      // of an exception. A missing file, read as empty text, takes the same way: the object is
      // built anew from all settings.
      auto json = nlohmann::json::parse(stored.value_or(""), nullptr, false);
      const auto write = [&](const std::string& key, const Setting& setting) {
        std::visit([&](const auto& value) { json[key] = value; }, setting);
      };
      if (!json.is_object()) {
        json = nlohmann::json::object();
        for (const auto& [key, setting] : all) write(key, setting);
      }
      for (const auto& [key, setting] : news) {
        if (setting) {
          write(key, *setting);
        } else {
          json.erase(key);
        }
      }
      // Replaces invalid UTF-8 instead of throwing, since otherwise one bad string would keep all
      // settings from being saved.
      return json.dump(1, ' ', false, nlohmann::json::error_handler_t::replace);
    });
    isFailing = false;
    return true;
  } catch (const std::exception& error) {
    // Returns the changes to `unsaved` for the next attempt. `changes` does not grow here, so the
    // thread tries again only after another change.
    lock.lock();
    unsaved.merge(news);  // Keeps values that were changed meanwhile.
    lock.unlock();
    ReportUnsaved("The settings are not saved", error);
    return false;
  }
}

void SaveDataHandler_core::ReportUnsaved(std::string_view what, const std::exception& error) {
  DebugLogger_core::LogError(fmt::format("{}: {}", what, error.what()));
  // Only the first failure of a series asks for a report. After three failures in a row there are
  // three log entries but one report, until SavePlayerPrefs has written settings again.
  if (!isFailing.exchange(true)) isReportDue = true;
}

bool SaveDataHandler_core::TakeUnsavedReport() {
  return isReportDue.exchange(false);
}

void SaveDataHandler_core::saveChangesUntil(std::stop_token stop) {
  uint64_t tried = 0;
  std::unique_lock lock(mutex);
  // When a stop is requested, the wait returns the condition's value, so changes that are still
  // untried get one more save before the loop ends.
  while (changed.wait(lock, stop, [&] { return changes != tried; })) {
    // Waits for further changes: moving a slider, for example, changes a setting many times.
    changed.wait_for(lock, stop, std::chrono::milliseconds(500), [] { return false; });
    // Set before the lock is released. If `changes` is 7 here and a setter raises it to 8 during
    // the save, the next wait returns at once.
    tried = changes;
    lock.unlock();
    SavePlayerPrefs();
    lock.lock();
  }
}

std::optional<std::filesystem::path> SaveDataHandler_core::GetPathForDownload(std::string_view url) const {
  // Without a slash, rfind gives npos, and npos + 1 is 0, so the whole text is the name.
  // "a/b/map.png" gives "map.png", and "a/b/" gives no name. The names "." and ".." would lead to
  // folders.
  const auto name = url.substr(url.rfind('/') + 1);
  if (name.empty() || name == "." || name == "..") return std::nullopt;
  return folder / DownloadsFolder / name;
}

std::string SaveDataHandler_core::LoadStringFromFile(const Path& file) const try {
  auto text = disk->Read(file).value_or("");
  if (text.starts_with(engine::ByteOrderMark)) text.erase(0, engine::ByteOrderMark.size());
  return text;
} catch (const std::system_error& error) {
  DebugLogger_core::LogError(error.what());
  return {};
}

void SaveDataHandler_core::SaveJsonToFile(std::string_view json, const Path& file) {
  if (json.empty()) {
    DebugLogger_core::LogError(fmt::format("{} stays as it is: there is no text to write", file.string()));
    return;
  }
  disk->Write(file, WriteStoredText(json));
}

std::string SaveDataHandler_core::LoadJsonFromFile(const Path& file) const {
  auto text = LoadStringFromFile(file);
  if (!IsStoredText(text)) return text;
  try {
    return std::string(ReadStoredText(text));
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} cannot be read: {}", file.string(), error.what()));
    // LoadFromJSONString turns empty text into an empty result, so a damaged file ends like a
    // missing one.
    return {};
  }
}

}  // namespace game
