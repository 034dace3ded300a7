#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/events/Event.h"
#include "game/foundation/EnumNames.h"

namespace game {

// Access to the stored settings. Booleans are stored as 1 and 0, 64-bit numbers as text. An unreadable value counts as
// not set.
bool ReadSetting(std::string_view key, bool defaultValue);
int32_t ReadSetting(std::string_view key, int32_t defaultValue);
int64_t ReadSetting(std::string_view key, int64_t defaultValue);
float ReadSetting(std::string_view key, float defaultValue);
std::string ReadSetting(std::string_view key, const std::string& defaultValue);
void WriteSetting(std::string_view key, bool value);
void WriteSetting(std::string_view key, int32_t value);
void WriteSetting(std::string_view key, int64_t value);
void WriteSetting(std::string_view key, float value);
void WriteSetting(std::string_view key, const std::string& value);
bool HasSetting(std::string_view key);

enum class SettingEvent { EverySet, ChangesOnly };

/// A setting with its key, default value and event.
template <typename T>
class Setting {
public:
  Setting(std::string_view key, T defaultValue, SettingEvent raisedBy = SettingEvent::EverySet)
      : key(key), defaultValue(std::move(defaultValue)), raisedBy(raisedBy) {}

  T Get() const {
    if constexpr (std::is_enum_v<T>) {
      const auto value = static_cast<T>(ReadSetting(key, static_cast<int32_t>(defaultValue)));
      return NameOf(value).empty() ? defaultValue : value;
    } else {
      return ReadSetting(key, defaultValue);
    }
  }

  void Set(const T& value) {
    if (raisedBy == SettingEvent::ChangesOnly && value == Get()) return;
    if constexpr (std::is_enum_v<T>) {
      WriteSetting(key, static_cast<int32_t>(value));
    } else {
      WriteSetting(key, value);
    }
    OnChanged(value);
  }

  /// Whether a value is stored.
  bool IsSet() const { return HasSetting(key); }

  engine::Event<void(const T&)> OnChanged;

private:
  const std::string_view key;
  const T defaultValue;
  const SettingEvent raisedBy;
};

}  // namespace game
