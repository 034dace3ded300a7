#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace game {

/// A function that masks the profanity in a text. It calls its handler at once or later, with nullopt if the text
/// couldn't be checked.
using Masker = std::function<void(const std::string& text, std::function<void(std::optional<std::string> masked)>)>;

/// Remembers users' names with their profanity masked. If there are too many, the oldest are dropped.
class ProfanityCheckedStringsDictionary_core {
public:
  ProfanityCheckedStringsDictionary_core(Masker masker, size_t maxStringsInDict)
      : masker(std::move(masker)), maxStringsInDict(maxStringsInDict) {}

  /// The name with its profanity masked; empty until it has been checked.
  std::string GetCheckedString(const std::string& original) const;
  /// Starts to check a name that isn't known yet. GetCheckedString returns it as soon as that is done.
  void AddToCheckIfNeeded(const std::string& original);
  void AddCheckedString(const std::string& original, const std::string& profanityChecked);
  /// Checks any text, without remembering the result.
  void Mask(const std::string& text, std::function<void(std::optional<std::string> masked)> handler) {
    masker(text, std::move(handler));
  }

private:
  void addNewDictonaryEntry(const std::string& original, const std::string& profanityChecked);

  Masker masker;
  size_t maxStringsInDict;
  std::map<std::string, std::string> stringDict;
  /// The keys of stringDict, the oldest first.
  std::deque<std::string> stringQueue;
};

}  // namespace game
