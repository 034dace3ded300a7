#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace game {

/// Masks what a text may not say, and answers later or at once; without a value where it couldn't tell.
using Masker = std::function<void(const std::string& text, std::function<void(std::optional<std::string> masked)>)>;

/// The names that users chose, as they may be shown. It forgets the oldest ones.
class ProfanityCheckedStringsDictionary_core {
public:
  ProfanityCheckedStringsDictionary_core(Masker masker, size_t maxStringsInDict)
      : masker(std::move(masker)), maxStringsInDict(maxStringsInDict) {}

  /// Empty while nobody has checked it.
  std::string GetCheckedString(const std::string& original) const;
  void AddToCheckIfNeeded(const std::string& original);
  void AddCheckedString(const std::string& original, const std::string& profanityChecked);
  /// Asks about any text, without remembering it.
  void Mask(const std::string& text, std::function<void(std::optional<std::string> masked)> handler) {
    masker(text, std::move(handler));
  }

private:
  void addNewDictonaryEntry(const std::string& original, const std::string& profanityChecked);

  Masker masker;
  size_t maxStringsInDict;
  std::map<std::string, std::string> stringDict;
  /// Its keys, the oldest first.
  std::deque<std::string> stringQueue;
};

}  // namespace game
