#pragma once

#include <fmt/format.h>

#include <atomic>
#include <condition_variable>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <variant>

#include "engine/storage/Disk.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/JsonValues.h"

namespace game {

class InstallationSecrets;

/// The store for everything that is kept between runs: settings by key, and files in the data folder. Any thread may
/// use it.
class SaveDataHandler_core {
public:
  using Path = std::filesystem::path;

  explicit SaveDataHandler_core(Path folder, std::unique_ptr<engine::Disk> disk = std::make_unique<engine::Disk>());
  /// Waits until the settings are written.
  ~SaveDataHandler_core();

  /// The store of this user, made on first use.
  static SaveDataHandler_core& Instance();
  /// Replaces the store. After null, the next Instance() loads it from the disk again, as at a new start.
  static void SetInstance(std::unique_ptr<SaveDataHandler_core> store);

  // Settings. Changed settings are written in the background within about a second. SavePlayerPrefs writes them at
  // once.
  int32_t GetInt(std::string_view key, int32_t defaultValue) const { return get(key, defaultValue); }
  float GetFloat(std::string_view key, float defaultValue) const { return get(key, defaultValue); }
  std::string GetString(std::string_view key, std::string defaultValue) const {
    return get(key, std::move(defaultValue));
  }
  void SetInt(std::string_view key, int32_t value) { set(key, value); }
  void SetFloat(std::string_view key, float value) { set(key, value); }
  void SetString(std::string_view key, std::string value) { set(key, std::move(value)); }
  bool HasKey(std::string_view key) const;
  void DeleteKey(std::string_view key);
  void DeleteAll();
  /// Writes the settings now. Returns false if that failed.
  bool SavePlayerPrefs();
  const InstallationSecrets& Secrets();

  // Files. If writing fails, the earlier file stays and std::system_error is thrown. If reading fails, that is logged.
  engine::Disk& Files() { return *disk; }
  Path GetPathForFile(std::string_view fileName) const { return folder / fileName; }
  /// Where the download from this address is stored: in a folder of its own, so that it can't replace the program's
  /// files. Nullopt if the address contains no file name.
  std::optional<Path> GetPathForDownload(std::string_view url) const;

  /// Logs that something wasn't saved, and makes TakeUnsavedReport tell the user.
  void ReportUnsaved(std::string_view what, const std::exception& error);
  /// Whether saving has failed, and the user has to be told. Returns true only once for each series of failures.
  bool TakeUnsavedReport();

  /// Renames a damaged file, so that a new one doesn't overwrite it. Returns false if that failed.
  bool PutAside(const Path& file);

  void SaveStringToFile(std::string_view text, const Path& file) { disk->Write(file, text); }
  /// The contents of the file; empty if there is none.
  std::string LoadStringFromFile(const Path& file) const;

  /// Writes a record's text in the file format of saved games.
  void SaveJsonToFile(std::string_view json, const Path& file);
  template <IJsonCustomSerializable T>
  void SaveSerializableObjectToFile(const T& object, const Path& file) {
    SaveJsonToFile(FromDictionaryToJson(object.toDict()), file);
  }

  /// Reads a record's text from a file, either in the format of saved games or as plain text. Empty if the file doesn't
  /// exist or is damaged.
  std::string LoadJsonFromFile(const Path& file) const;
  template <IJsonCustomSerializable T>
  std::optional<T> LoadSerializableObjectFromFile(const Path& file) const {
    return LoadObjectFromJSONString<T>(LoadJsonFromFile(file), file.string());
  }

  /// Parses a text and returns what `make` builds from the record in it. If `make` throws, tries again without the
  /// commas and brackets in names. If `make` throws again, logs an error that names `source`, and returns an empty
  /// result.
  template <typename Make>
  static auto LoadFromJSONString(std::string_view json, std::string_view source, Make make)
      -> decltype(make(JsonDictionary())) {
    if (json.empty()) return {};
    const auto text = GetShortJSON(json);
    try {
      return make(FromJsonToDictionary(text));
    } catch (const std::exception&) {
    }
    try {
      return make(FromJsonToDictionary(GetRemoveSpecialCharactersFromJSON(text)));
    } catch (const std::exception& error) {
      DebugLogger_core::LogError(fmt::format("{} holds no record that can be read: {}", source, error.what()));
      return {};
    }
  }
  template <IJsonCustomSerializable T>
  static std::optional<T> LoadObjectFromJSONString(std::string_view json, std::string_view source) {
    return LoadFromJSONString(json, source, [](const JsonDictionary& record) { return std::optional<T>(record); });
  }

private:
  using Setting = std::variant<int32_t, float, std::string>;

  template <typename T>
  T get(std::string_view key, T defaultValue) const {
    const std::lock_guard lock(mutex);
    const auto found = settings.find(key);
    const auto* value = found == settings.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : std::move(defaultValue);
  }
  void set(std::string_view key, Setting value);
  void noteChange(std::string_view key, std::optional<Setting> value);
  void loadSettings();
  std::unique_ptr<const InstallationSecrets> loadSecrets();
  void saveChangesUntil(std::stop_token stop);

  const Path folder;
  const std::unique_ptr<engine::Disk> disk;

  mutable std::mutex mutex;
  std::map<std::string, Setting, std::less<>> settings;
  /// The settings that have changed and aren't written yet. Nullopt stands for a deleted setting.
  std::map<std::string, std::optional<Setting>, std::less<>> unsaved;
  uint64_t changes = 0;
  std::condition_variable_any changed;

  std::once_flag secretsLoaded;
  std::unique_ptr<const InstallationSecrets> secrets;

  std::mutex writing;
  std::atomic<bool> isFailing = false;
  std::atomic<bool> isReportDue = false;
  std::jthread writer;
};

}  // namespace game
