/*
 * Reads and writes single values by key through the one SaveDataHandler_core instance. The type of
 * the argument picks the overload and with it the stored form: bool and int32_t share the integer
 * form, while int64_t goes through text. A key must therefore be read with the type it was written
 * with.
 */
#include "game/foundation/Setting.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

namespace {

SaveDataHandler_core& store() {
  return SaveDataHandler_core::Instance();
}

}  // namespace

bool ReadSetting(std::string_view key, bool defaultValue) {
  // Each number above 0 counts as true, so 2 gives true and -1 gives false.
  return store().GetInt(key, defaultValue) > 0;
}

int32_t ReadSetting(std::string_view key, int32_t defaultValue) {
  return store().GetInt(key, defaultValue);
}

int64_t ReadSetting(std::string_view key, int64_t defaultValue) {
  const auto text = store().GetString(key, "");
  // The empty text marks a missing key here, so a stored empty text gives the default too, without
  // a warning.
  if (text.empty()) return defaultValue;
  try {
    return ParseNumber<int64_t>(text);
  } catch (const std::invalid_argument& error) {
    DebugLogger_core::LogWarning(fmt::format("The setting \"{}\" is not used: {}", key, error.what()));
    return defaultValue;
  }
}

float ReadSetting(std::string_view key, float defaultValue) {
  return store().GetFloat(key, defaultValue);
}

std::string ReadSetting(std::string_view key, const std::string& defaultValue) {
  return store().GetString(key, defaultValue);
}

void WriteSetting(std::string_view key, bool value) {
  store().SetInt(key, value ? 1 : 0);
}

void WriteSetting(std::string_view key, int32_t value) {
  store().SetInt(key, value);
}

void WriteSetting(std::string_view key, int64_t value) {
  store().SetString(key, std::to_string(value));
}

void WriteSetting(std::string_view key, float value) {
  store().SetFloat(key, value);
}

void WriteSetting(std::string_view key, const std::string& value) {
  store().SetString(key, value);
}

bool HasSetting(std::string_view key) {
  return store().HasKey(key);
}

}  // namespace game
