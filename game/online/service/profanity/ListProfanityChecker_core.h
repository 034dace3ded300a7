#pragma once

#include <deque>
#include <functional>
#include <utility>
#include <vector>

#include "game/online/service/profanity/ProfanityCheckedStringsDictionary_core.h"

namespace game {

/// A text that a user has written, as a field of a record.
struct UserText {
  std::string* Text;
  /// Whether the text is a name. The checked form of names is remembered, because they occur again and again.
  bool IsName = true;
};

/// Checks the texts of users in lists of records, one list and one text after the other. A text that can't be checked
/// becomes empty. For each type of record, a function UserTexts(T&) returns the texts to be checked.
template <typename T>
class ListProfanityChecker_core {
public:
  using OnListCheckedHandler = std::function<void(std::vector<T> list)>;

  explicit ListProfanityChecker_core(ProfanityCheckedStringsDictionary_core& profanityDictionary)
      : profanityDictionary(profanityDictionary) {}

  /// Checks a list and passes it to the handler: at once if all its texts are known, and otherwise after the lists that
  /// already wait.
  void Check(std::vector<T> list, OnListCheckedHandler onListChecked) {
    QueueData data{std::move(list), {}, std::move(onListChecked)};
    for (T& element : data.List) {
      for (const UserText& text : UserTexts(element)) {
        auto known = profanityDictionary.GetCheckedString(*text.Text);
        if (known.empty() && !text.Text->empty()) {
          data.Unknown.push_back(text);
        } else {
          *text.Text = std::move(known);
        }
      }
    }
    if (data.Unknown.empty()) return data.OnListChecked(std::move(data.List));
    objectsQueue.push_back(std::move(data));
    proceedCheck();
  }

private:
  struct QueueData {
    std::vector<T> List;
    std::deque<UserText> Unknown;
    OnListCheckedHandler OnListChecked;
  };

  void proceedCheck() {
    if (checkRunning) return;
    checkRunning = true;
    while (!isSingleCheckRunning && !objectsQueue.empty()) {
      if (!objectsQueue.front().Unknown.empty()) {
        checkNextText();
        continue;
      }
      const QueueData checked = std::move(objectsQueue.front());
      objectsQueue.pop_front();
      checked.OnListChecked(checked.List);
    }
    checkRunning = false;
  }

  void checkNextText() {
    const UserText text = objectsQueue.front().Unknown.front();
    objectsQueue.front().Unknown.pop_front();
    isSingleCheckRunning = true;
    profanityDictionary.Mask(*text.Text, [this, text](const std::optional<std::string>& masked) {
      if (masked && text.IsName) profanityDictionary.AddCheckedString(*text.Text, *masked);
      *text.Text = masked.value_or("");
      isSingleCheckRunning = false;
      proceedCheck();
    });
  }

  ProfanityCheckedStringsDictionary_core& profanityDictionary;
  std::deque<QueueData> objectsQueue;
  bool checkRunning = false;
  bool isSingleCheckRunning = false;
};

}  // namespace game
