#pragma once

#include <concepts>
#include <memory>

namespace game {

struct RecordClass;
template <auto... Members>
struct FieldsOf;

/// The base of all data of the general game model. Records can be copied, compared, saved, and described in the log.
/// For all of that, a class derives from RecordOf and lists its fields once in Contents.
class ModelRecord {
public:
  /// The nearest base class that has fields; void if there is none. Its fields come before those of this class.
  using Parent = void;
  using Contents = FieldsOf<>;

  virtual ~ModelRecord() = default;
  virtual const RecordClass& Class() const = 0;
  virtual std::unique_ptr<ModelRecord> GetCopy() const = 0;

  /// Whether both records have the same class and the same contents.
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
