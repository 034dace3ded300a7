#pragma once

#include <utility>

#include "kit/framework/records/ModelRecord.h"

namespace game {

/// A pointer to a record of class T or of a derived one. The record is copied together with the owner of the pointer.
/// The pointer may be empty.
template <typename T>
class Owned {
public:
  using Record = T;

  Owned() = default;
  template <std::derived_from<T> Derived>
  Owned(std::unique_ptr<Derived> record) : record(std::move(record)) {}
  /// Stores a copy of the record.
  Owned(const T& original) : record(CopyOf(original)) {}
  Owned(const Owned& other) : record(other ? CopyOf(*other) : nullptr) {}
  Owned(Owned&&) = default;
  Owned& operator=(Owned other) {
    record = std::move(other.record);
    return *this;
  }

  explicit operator bool() const { return record != nullptr; }
  T* get() const { return record.get(); }
  T& operator*() const { return *record; }
  T* operator->() const { return record.get(); }
  /// Shares this record without copying it. The record then stays valid even when the owner of this pointer is gone.
  std::shared_ptr<T> Share() const { return record; }

private:
  std::shared_ptr<T> record;
};

}  // namespace game
