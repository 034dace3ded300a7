#include "game/online/service/profanity/ProfanityCheckedStringsDictionary_core.h"

namespace game {

std::string ProfanityCheckedStringsDictionary_core::GetCheckedString(const std::string& original) const {
  const auto found = stringDict.find(original);
  return found == stringDict.end() ? std::string() : found->second;
}

void ProfanityCheckedStringsDictionary_core::AddToCheckIfNeeded(const std::string& original) {
  if (original.empty() || stringDict.contains(original)) return;
  addNewDictonaryEntry(original, {});
  masker(original, [this, original](const std::optional<std::string>& masked) {
    const auto entry = stringDict.find(original);
    if (masked && entry != stringDict.end()) entry->second = *masked;
  });
}

void ProfanityCheckedStringsDictionary_core::AddCheckedString(const std::string& original,
                                                              const std::string& profanityChecked) {
  if (original.empty() || profanityChecked.empty()) return;
  const auto entry = stringDict.find(original);
  if (entry == stringDict.end()) return addNewDictonaryEntry(original, profanityChecked);
  entry->second = profanityChecked;
}

void ProfanityCheckedStringsDictionary_core::addNewDictonaryEntry(const std::string& original,
                                                                  const std::string& profanityChecked) {
  stringDict.emplace(original, profanityChecked);
  stringQueue.push_back(original);
  if (stringQueue.size() <= maxStringsInDict) return;
  stringDict.erase(stringQueue.front());
  stringQueue.pop_front();
}

}  // namespace game
