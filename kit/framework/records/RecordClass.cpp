/*
 * Writes a record as its class name followed by the values of its fields, reads that form back,
 * and describes records for the log. The table of fields in RecordClass drives all of this, and
 * fields that hold records lead back here through its function pointers. Comparing two records
 * relies on the written form, too.
 */
#include "kit/framework/records/RecordClass.h"

#include <fmt/format.h>

namespace game {

namespace {

/// How deep records may be nested in a saved text. Games need less, and more could overflow the stack.
constexpr int DeepestRecord = 32;

}  // namespace

// The class name is part of the compared bytes. Floats count by their bits, so 0.0 and -0.0 are
// different.
bool operator==(const ModelRecord& left, const ModelRecord& right) {
  engine::ByteWriter leftBytes, rightBytes;
  WriteRecord(leftBytes, &left);
  WriteRecord(rightBytes, &right);
  return leftBytes.Bytes == rightBytes.Bytes;
}

const RecordClass* RecordClasses::Find(std::string_view name) const {
  const auto found = byName.find(name);
  return found == byName.end() ? nullptr : found->second;
}

const RecordClass* RecordReader::Class() {
  const auto name = Text();
  if (name.empty()) return nullptr;
  const RecordClass* found = classes.Find(name);
  if (!found)
    throw engine::BytesError(fmt::format("it names the class \"{}\", which is not listed", name.substr(0, 40)));
  return found;
}

std::unique_ptr<ModelRecord> RecordReader::Record() {
  const RecordClass* named = Class();
  if (!named) return nullptr;
  // Reading a field that holds a record calls Record again, so depth counts the records that are
  // open at the moment: 32 may be nested, the 33rd throws. Neighbours don't add up, because depth
  // is lowered after the fields.
  if (++depth > DeepestRecord) throw engine::BytesError("its records lie too deep in each other");
  auto record = named->Make();
  for (const auto& field : named->Fields) field.Read(*this, *record);
  --depth;
  return record;
}

void WriteRecord(engine::ByteWriter& out, const ModelRecord* record) {
  // An empty name stands for a null pointer. Class() returns null for it, and Record() then reads
  // no fields.
  out.Text(record ? std::string_view(record->Class().Name) : "");
  if (!record) return;
  for (const auto& field : record->Class().Fields) field.Write(out, *record);
}

std::string Describe(const ModelRecord& record, bool ignoreLists, int depth) {
  // Without depth left, the class name stands for the record. So at depth 1 a record shows its own
  // fields, but the records inside it only by name.
  if (depth < 1) return record.Class().Name;
  std::string text;
  for (const auto& field : record.Class().Fields) {
    if (!text.empty()) text += ", ";
    text += fmt::format("{} {}: {}", field.Type, field.Name, field.Describe(record, ignoreLists, depth));
    if (field.HoldsClass) break;
  }
  return fmt::format("{{{}}}", text);
}

}  // namespace game
