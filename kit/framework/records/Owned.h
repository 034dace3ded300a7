#pragma once

#include <utility>

#include "kit/framework/records/ModelRecord.h"

namespace game {

/// A record of T, or of a class derived from it, that is copied together with its owner. It may be empty.
template <typename T>
class Owned {
public:
  using Record = T;

  Owned() = default;
  template <std::derived_from<T> Derived>
  Owned(std::unique_ptr<Derived> record) : record(std::move(record)) {}
  /// A copy of the record.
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
  /// For whoever may need this very record longer than its owner has it.
  std::shared_ptr<T> Share() const { return record; }

private:
  std::shared_ptr<T> record;
};

}  // namespace game
