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
  /// It holds a class. Descriptions end with it.
  bool HoldsClass;
};

/// A class of records as a value. There is one object for each class, so that addresses tell them apart.
struct RecordClass {
  std::string Name;
  std::unique_ptr<ModelRecord> (*Make)();
  /// Those of the classes that it extends come first.
  std::vector<RecordField> Fields;
};

/// The classes that a text may name. A game lists its own beside those of the framework; a text that names any other is
/// refused.
class RecordClasses {
public:
  template <typename... Records>
  RecordClasses With() const;
  /// Null for a class that is not listed.
  const RecordClass* Find(std::string_view name) const;

private:
  std::map<std::string, const RecordClass*, std::less<>> byName;
};

/// Reads what WriteRecord wrote. It trusts nothing: whatever does not fit is a BytesError.
class RecordReader : public engine::ByteReader {
public:
  RecordReader(std::string_view bytes, const RecordClasses& classes) : ByteReader(bytes), classes(classes) {}

  /// Null where the text says that there is none.
  const RecordClass* Class();
  std::unique_ptr<ModelRecord> Record();

private:
  const RecordClasses& classes;
  int depth = 0;
};

void WriteRecord(engine::ByteWriter& out, const ModelRecord* record);

/// Its fields in braces, those of records in it down to a depth. Without lists, their types stand in their place.
std::string Describe(const ModelRecord& record, bool ignoreLists, int depth);

}  // namespace game
