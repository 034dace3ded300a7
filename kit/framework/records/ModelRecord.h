#pragma once

#include <concepts>
#include <memory>

namespace game {

struct RecordClass;
template <auto... Members>
struct FieldsOf;

/// Whatever the general game model copies, compares, saves and describes. A class of records derives from RecordOf and
/// names its fields once, as Contents; all of this follows from there.
class ModelRecord {
public:
  /// The class that it extends, whose fields come first.
  using Parent = void;
  using Contents = FieldsOf<>;

  virtual ~ModelRecord() = default;
  virtual const RecordClass& Class() const = 0;
  virtual std::unique_ptr<ModelRecord> GetCopy() const = 0;

  /// Of the same class, with the same contents.
  friend bool operator==(const ModelRecord& left, const ModelRecord& right);

protected:
  ModelRecord() = default;
  ModelRecord(const ModelRecord&) = default;
  ModelRecord& operator=(const ModelRecord&) = default;
};

template <std::derived_from<ModelRecord> T>
std::unique_ptr<T> CopyOf(const T& record) {
  return std::unique_ptr<T>(static_cast<T*>(record.GetCopy().release()));
}

}  // namespace game
