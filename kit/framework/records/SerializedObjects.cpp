/*
 * Turns records into Base64 text or files and reads them back, in two separate formats. Records of
 * the model go through WriteRecord and RecordReader, JSON text through WriteStoredText and
 * ReadStoredText. DeserializeFromString lets errors reach its caller, while LoadSerializedObject
 * and GetJsonFromFormatedString log them and return null or an empty string.
 */
#include "kit/framework/records/SerializedObjects.h"

#include "game/foundation/Base64.h"
#include "game/foundation/StoredText.h"

namespace game {

std::string SerializeToString(const ModelRecord& objectToSerialize) {
  engine::ByteWriter out;
  WriteRecord(out, &objectToSerialize);
  return ToBase64(out.Bytes);
}

std::unique_ptr<ModelRecord> DeserializeFromString(std::string_view text, const RecordClasses& classes) {
  const std::string bytes = FromBase64(text);
  RecordReader in(bytes, classes);
  // This is null if the bytes begin with an empty class name, the form that WriteRecord uses for a
  // null pointer.
  auto object = in.Record();
  if (!in.AtEnd()) throw engine::BytesError("it is longer than it says");
  return object;
}

void SerializeToFile(const ModelRecord& objectToSerialize, const std::filesystem::path& pathToFile) {
  SaveDataHandler_core::Instance().SaveStringToFile(SerializeToString(objectToSerialize), pathToFile);
}

std::unique_ptr<ModelRecord> LoadSerializedObject(const std::filesystem::path& pathToFile,
                                                  const RecordClasses& classes) {
  const auto text = SaveDataHandler_core::Instance().LoadStringFromFile(pathToFile);
  // Empty text counts as nothing saved, so it gives null without an error from here. Text that
  // can't be read is logged below.
  if (text.empty()) return nullptr;
  try {
    return DeserializeFromString(text, classes);
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} holds no record: {}", pathToFile.string(), error.what()));
    return nullptr;
  }
}

std::string GetFormattedString(std::string_view json) {
  return ToBase64(WriteStoredText(json));
}

std::string GetJsonFromFormatedString(std::string_view text) {
  // Empty text is passed on as empty without an error, since there is nothing to decode.
  if (text.empty()) return {};
  try {
    return std::string(ReadStoredText(FromBase64(text)));
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("The formatted text holds no record: {}", error.what()));
    return {};
  }
}

}  // namespace game
