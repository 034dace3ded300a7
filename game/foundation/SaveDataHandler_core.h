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

/// The one door to everything that outlives a run: settings by key, and files in the data folder. Any thread may use
/// it.
class SaveDataHandler_core {
public:
  using Path = std::filesystem::path;

  explicit SaveDataHandler_core(Path folder, std::unique_ptr<engine::Disk> disk = std::make_unique<engine::Disk>());
  /// Makes the settings durable.
  ~SaveDataHandler_core();

  /// The store of this user, made on first use.
  static SaveDataHandler_core& Instance();
  /// Puts another store in its place; none stands for a new start of the program.
  static void SetInstance(std::unique_ptr<SaveDataHandler_core> store);

  // Settings. They reach the disk within a second or so; SavePlayerPrefs waits for it.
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
  /// False says that they are not safe on the disk.
  bool SavePlayerPrefs();
  const InstallationSecrets& Secrets();

  // Files. Writing throws std::system_error and leaves the earlier file; what cannot be read is logged.
  engine::Disk& Files() { return *disk; }
  Path GetPathForFile(std::string_view fileName) const { return folder / fileName; }
  /// Downloads are named by their address and kept apart, where they replace no file of the program. Nothing for an
  /// address that names no file.
  std::optional<Path> GetPathForDownload(std::string_view url) const;

  /// Logs what was not saved. The users hear of it, too.
  void ReportUnsaved(std::string_view what, const std::exception& error);
  /// Whether saving has begun to fail since the last call.
  bool TakeUnsavedReport();

  /// Keeps a damaged file under another name, out of the way of a new one. False where it still lies there.
  bool PutAside(const Path& file);

  void SaveStringToFile(std::string_view text, const Path& file) { disk->Write(file, text); }
  /// Empty where there is no file.
  std::string LoadStringFromFile(const Path& file) const;

  /// Writes the text of a record in the form of saved games.
  void SaveJsonToFile(std::string_view json, const Path& file);
  template <IJsonCustomSerializable T>
  void SaveSerializableObjectToFile(const T& object, const Path& file) {
    SaveJsonToFile(FromDictionaryToJson(object.toDict()), file);
  }

  /// The text of a record, from a file that holds it in the form of saved games or bare. Empty where there is none.
  std::string LoadJsonFromFile(const Path& file) const;
  template <IJsonCustomSerializable T>
  std::optional<T> LoadSerializableObjectFromFile(const Path& file) const {
    return LoadObjectFromJSONString<T>(LoadJsonFromFile(file), file.string());
  }

  /// What `make` builds from the record that a text holds. Where that throws, it tries once more without the commas and
  /// brackets in names; then it logs the source of the text and answers nothing.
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
  /// What this run has changed and the disk does not hold yet; nothing for a deleted setting.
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
