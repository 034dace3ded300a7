#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/world/Bytes.h"
#include "kit/framework/records/ModelRecord.h"

namespace game {

class RecordReader;

struct RecordField {
  std::string Type;
  std::string Name;
  void (*Write)(engine::ByteWriter& out, const ModelRecord& record);
  void (*Read)(RecordReader& in, ModelRecord& record);
  std::string (*Describe)(const ModelRecord& record, bool ignoreLists, int depth);
  /// Whether the field is a pointer to a RecordClass. In the log, the text of a record ends after such a field.
  bool HoldsClass;
};

/// Describes a class of records. There is only one object for each class, so classes can be compared by address.
struct RecordClass {
  std::string Name;
  std::unique_ptr<ModelRecord> (*Make)();
  /// All fields. Those of the base classes come first.
  std::vector<RecordField> Fields;
};

/// The classes that a saved game or a move may contain. A game adds its own ones to those of the framework. Texts with
/// any other class are refused.
class RecordClasses {
public:
  template <typename... Records>
  RecordClasses With() const;
  /// Returns the class with this name; null if the class isn't listed.
  const RecordClass* Find(std::string_view name) const;

private:
  std::map<std::string, const RecordClass*, std::less<>> byName;
};

/// Reads what WriteRecord has written. Throws a BytesError for all other data.
class RecordReader : public engine::ByteReader {
public:
  RecordReader(std::string_view bytes, const RecordClasses& classes) : ByteReader(bytes), classes(classes) {}

  /// Reads the name of a class, and returns the class. Null if the name is empty.
  const RecordClass* Class();
  std::unique_ptr<ModelRecord> Record();

private:
  const RecordClasses& classes;
  int depth = 0;
};

void WriteRecord(engine::ByteWriter& out, const ModelRecord* record);

/// A text with the record's fields in braces. Nested records are described down to `depth`. With `ignoreLists`, only
/// the type of a list is written, and not its elements.
std::string Describe(const ModelRecord& record, bool ignoreLists, int depth);

}  // namespace game
