#pragma once

#include <filesystem>

#include "game/foundation/SaveDataHandler_core.h"
#include "kit/framework/records/RecordClass.h"

// Records as texts and in files of their own. Texts are Base64, so that they can stand in settings and messages.

namespace game {

// Records of the general game model.

std::string SerializeToString(const ModelRecord& objectToSerialize);
/// Reads a record that SerializeToString has written. Throws for any other text, and if it contains a class that isn't
/// in `classes`.
std::unique_ptr<ModelRecord> DeserializeFromString(std::string_view text, const RecordClasses& classes);
void SerializeToFile(const ModelRecord& objectToSerialize, const std::filesystem::path& pathToFile);
/// Reads a record that SerializeToFile has written. Null if the file is missing, damaged (which is logged) or holds
/// another class.
std::unique_ptr<ModelRecord> LoadSerializedObject(const std::filesystem::path& pathToFile,
                                                  const RecordClasses& classes);
template <std::derived_from<ModelRecord> T>
std::unique_ptr<T> LoadSerializedObject(const std::filesystem::path& pathToFile, const RecordClasses& classes) {
  auto object = LoadSerializedObject(pathToFile, classes);
  if (!dynamic_cast<T*>(object.get())) return nullptr;
  return std::unique_ptr<T>(static_cast<T*>(object.release()));
}

// Records of saved games, in the format of their files.

/// Encodes the text of a record.
std::string GetFormattedString(std::string_view json);
/// The text of a record that GetFormattedString has encoded. Empty if it is damaged, which is logged.
std::string GetJsonFromFormatedString(std::string_view text);

template <IJsonCustomSerializable T>
std::string GetFormattedString(const T& objectToConvert) {
  return GetFormattedString(FromDictionaryToJson(objectToConvert.toDict()));
}
template <IJsonCustomSerializable T>
std::optional<T> GetSerializableObjectFromFormatedString(std::string_view text) {
  return SaveDataHandler_core::LoadObjectFromJSONString<T>(GetJsonFromFormatedString(text), "A formatted text");
}
template <IJsonCustomSerializable T>
std::optional<T> GetSerializableObjectFromFileWithFormatedString(const std::filesystem::path& path) {
  return GetSerializableObjectFromFormatedString<T>(SaveDataHandler_core::Instance().LoadStringFromFile(path));
}

}  // namespace game
