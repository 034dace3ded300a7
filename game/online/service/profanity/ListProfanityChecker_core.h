#pragma once

#include <deque>
#include <functional>
#include <utility>
#include <vector>

#include "game/online/service/profanity/ProfanityCheckedStringsDictionary_core.h"

namespace game {

/// A text in a record that is to be shown.
struct UserText {
  std::string* Text;
  /// Names come again and again.
  bool IsName = true;
};

/// Checks what users wrote into the records of lists, list by list and text by text. A text that nobody could check
/// becomes empty. For each kind of record, a function UserTexts(T&) names the texts.
template <typename T>
class ListProfanityChecker_core {
public:
  using OnListCheckedHandler = std::function<void(std::vector<T> list)>;

  explicit ListProfanityChecker_core(ProfanityCheckedStringsDictionary_core& profanityDictionary)
      : profanityDictionary(profanityDictionary) {}

  /// The handler gets the list: at once where all its texts are known, and otherwise after those that wait already.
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
