#include "game/foundation/RulesDataContainer.h"

#include <array>
#include <boost/pfr/core.hpp>

namespace game {

namespace {

struct Variant {
  int Bits;
  int32_t Greatest;
};

/// The number of bits and the greatest value of each variant, in the order of the fields. In a packed number, the first
/// variant takes all bits above the others.
constexpr std::array<Variant, 10> Variants = {
    {{2, 2}, {2, 2}, {2, 2}, {2, 2}, {2, 2}, {2, 2}, {2, 2}, {2, 2}, {3, 3}, {2, 2}}};

using Values = std::array<int32_t, Variants.size()>;

Values valuesOf(const RulesDataContainer& rules) {
  Values values;
  boost::pfr::for_each_field(rules, [&](auto field, size_t i) { values[i] = static_cast<int32_t>(field); });
  return values;
}

}  // namespace

int64_t RulesDataContainer::GetHashedValue() const {
  const auto values = valuesOf(*this);
  int64_t packed = 0;
  for (size_t i = 0; i < values.size(); ++i) packed = (packed << Variants[i].Bits) + values[i];
  return packed;
}

void RulesDataContainer::SetupFromHashedValue(int64_t hashedValue) {
  Values values;
  for (size_t i = values.size() - 1; i > 0; --i) {
    values[i] = static_cast<int32_t>(hashedValue & ((1 << Variants[i].Bits) - 1));
    hashedValue >>= Variants[i].Bits;
  }
  values[0] = static_cast<int32_t>(hashedValue);
  boost::pfr::for_each_field(*this,
                             [&]<typename Field>(Field& field, size_t i) { field = static_cast<Field>(values[i]); });
}

bool RulesDataContainer::IsValid() const {
  const auto values = valuesOf(*this);
  for (size_t i = 0; i < values.size(); ++i) {
    if (values[i] < 0 || values[i] > Variants[i].Greatest) return false;
  }
  return true;
}

}  // namespace game
