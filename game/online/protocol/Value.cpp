#include "game/online/protocol/Value.h"

namespace game::online {

const Value& Find(const Dictionary& values, std::string_view key) {
  static const Value null;
  const auto found = values.find(key);
  return found == values.end() ? null : found->second;
}

void Merge(Dictionary& values, const Dictionary& changes) {
  for (const auto& [key, value] : changes) {
    if (value.IsNull()) {
      values.erase(key);
    } else {
      values.insert_or_assign(key, value);
    }
  }
}

}  // namespace game::online
