/*
 * Holds component types as bits in 64-bit words and tests one such set against the three sets of a
 * query. A filter is built by value: each step copies the filter before it and adds bits to one
 * part, so a filter kept for reuse does not change. World keeps one signature per entity and asks
 * Matches about it.
 */
#pragma once

#include <array>
#include <bit>

#include "engine/world/ComponentType.h"

namespace engine {

/// A set of component types.
class Signature {
public:
  void Set(ComponentType type) { words[type.Id / 64] |= bit(type); }
  void Clear(ComponentType type) { words[type.Id / 64] &= ~bit(type); }
  bool Has(ComponentType type) const { return words[type.Id / 64] & bit(type); }

  bool Empty() const { return *this == Signature{}; }
  bool ContainsAll(const Signature& other) const {
    for (size_t i = 0; i < words.size(); ++i) {
      if ((words[i] & other.words[i]) != other.words[i]) return false;
    }
    return true;
  }
  bool Meets(const Signature& other) const {
    for (size_t i = 0; i < words.size(); ++i) {
      if (words[i] & other.words[i]) return true;
    }
    return false;
  }

  template <typename Visitor>
  void ForEach(Visitor visit) const {
    for (size_t i = 0; i < words.size(); ++i) {
      // The step word &= word - 1 drops the lowest set bit, so types come in ascending Id. Bit 3
      // of words[1] gives 64 + 3 = 67.
      for (uint64_t word = words[i]; word; word &= word - 1) {
        visit(ComponentType{static_cast<int32_t>(i * 64) + std::countr_zero(word)});
      }
    }
  }

  friend bool operator==(const Signature&, const Signature&) = default;

private:
  static uint64_t bit(ComponentType type) { return uint64_t{1} << (type.Id % 64); }

  std::array<uint64_t, ComponentTypes::Capacity / 64> words{};
};

/// Which entities a query finds: With<A, B>().Any<C, D>().Without<E>().
struct Filter {
  Signature All, AnyOf, None;

  template <typename... T>
  Filter With() const {
    return add<T...>(&Filter::All);
  }
  template <typename... T>
  Filter Any() const {
    return add<T...>(&Filter::AnyOf);
  }
  template <typename... T>
  Filter Without() const {
    return add<T...>(&Filter::None);
  }

  // ContainsAll is true for an empty All, but Meets is false for an empty AnyOf, which is
  // therefore tested apart. A default filter matches every signature.
  bool Matches(const Signature& signature) const {
    return signature.ContainsAll(All) && !signature.Meets(None) && (AnyOf.Empty() || signature.Meets(AnyOf));
  }

private:
  template <typename... T>
  Filter add(Signature Filter::*part) const {
    Filter result = *this;
    ((result.*part).Set(ComponentTypes::Of<T>()), ...);
    return result;
  }
};

template <typename... T>
Filter With() {
  return Filter().With<T...>();
}

}  // namespace engine
