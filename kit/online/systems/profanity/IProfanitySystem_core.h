#pragma once

#include <string>
#include <vector>

#include "kit/online/systems/Task.h"

namespace game::online::systems {

enum class ProfanityCheckMode_core : int32_t { Invalid, BaseFilterOnly, PlatformFilterOnly, AllFilters };

struct ProfanityCheckResult_core {
  std::string Result = {};
  /// Whether the last filter has changed the text. Changes by an earlier filter don't count.
  bool AnythingReplaced = false;
};
struct ProfanityCheckListResult_core {
  std::vector<std::string> Result = {};
  bool AnythingChanged = false;
};

/// Replaces offensive words. All texts of other users must pass it before they are shown.
class IProfanitySystem_core {
public:
  virtual ~IProfanitySystem_core() = default;
  virtual Task<ProfanityCheckResult_core> ReplaceProfanity(ProfanityCheckMode_core mode, std::string text) = 0;
  virtual Task<ProfanityCheckListResult_core> ReplaceProfanity(ProfanityCheckMode_core mode,
                                                               std::vector<std::string> texts) = 0;
};

/// A record with texts of users. Beside it stands a function `UserTexts(record)`, which returns pointers to these
/// texts.
template <typename T>
concept IProfanityElement_core = requires(T& element) {
  { UserTexts(element) } -> std::same_as<std::vector<std::string*>>;
};

template <typename T>
struct CheckedElements {
  std::vector<T> Elements;
  bool AnythingReplaced = false;
};

/// Filters all texts of all elements in one call.
template <IProfanityElement_core T>
Task<CheckedElements<T>> ReplaceProfanity(IProfanitySystem_core& profanitySystem, ProfanityCheckMode_core mode,
                                          std::vector<T> elements) {
  std::vector<std::string> texts;
  for (auto& element : elements) {
    for (const auto* text : UserTexts(element)) texts.push_back(*text);
  }
  const auto checked = co_await profanitySystem.ReplaceProfanity(mode, texts);
  auto next = checked.Result.begin();
  for (auto& element : elements) {
    for (auto* text : UserTexts(element)) *text = *next++;
  }
  co_return CheckedElements<T>{std::move(elements), checked.AnythingChanged};
}

}  // namespace game::online::systems
