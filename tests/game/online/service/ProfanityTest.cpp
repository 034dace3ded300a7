#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

namespace {

using testing::ElementsAre;

/// A Masker that answers only when the test tells it to.
struct SlowMasker {
  std::deque<std::pair<std::string, std::function<void(std::optional<std::string>)>>> Asked;

  Masker Get() {
    return [this](const std::string& text, auto answer) { Asked.emplace_back(text, std::move(answer)); };
  }
  void Answer(bool works = true) {
    const auto [text, answer] = std::move(Asked.front());
    Asked.pop_front();
    answer(works ? std::optional("*" + text) : std::nullopt);
  }
};

TEST(ProfanityTest, NamesAreEmptyUntilTheyAreCheckedAndTheOldestAreForgotten) {
  SlowMasker masker;
  ProfanityHelper_core helper(masker.Get());
  helper.AddToDictionaryCheckIfNeeded("Anna");
  EXPECT_EQ(helper.GetCheckedStringFromDictionary("Anna"), "");
  masker.Answer();
  EXPECT_EQ(helper.GetCheckedStringFromDictionary("Anna"), "*Anna");

  for (size_t i = 0; i < ProfanityHelper_core::MostNames; ++i) helper.AddToDictionaryCheckIfNeeded(std::to_string(i));
  EXPECT_EQ(helper.GetCheckedStringFromDictionary("Anna"), "");
}

TEST(ProfanityTest, ListsComeInTheirOrderButKnownOnesAtOnce) {
  SlowMasker masker;
  ProfanityHelper_core helper(masker.Get());
  std::vector<std::string> checked;
  const auto check = [&](std::vector<std::string> names) {
    std::vector<Person> people;
    for (const auto& name : names) people.push_back({.Id = "1", .DisplayName = name});
    helper.ProfanityFriendsHelper.Check(people, [&checked](const std::vector<Person>& list) {
      std::string line;
      for (const auto& person : list) line += person.DisplayName + " ";
      checked.push_back(line);
    });
  };
  check({"A", "B"});
  EXPECT_EQ(masker.Asked.size(), 1U) << "one text at a time";
  masker.Answer();
  check({"C"});
  check({"A"});
  masker.Answer();
  masker.Answer(false);
  EXPECT_THAT(checked, ElementsAre("*A ", "*A *B ", " "));
}

TEST(ProfanityTest, WhatIsSaidIsNotRemembered) {
  SlowMasker masker;
  ProfanityHelper_core helper(masker.Get());
  std::vector<ChatLine> said;
  const auto say = [&] {
    helper.ProfanityGlobalChatMessagesHelper.Check({{.Message = "Ave", .SenderName = "A"}},
                                                   [&said](std::vector<ChatLine> lines) { said = std::move(lines); });
  };
  say();
  masker.Answer();
  masker.Answer();
  say();
  ASSERT_EQ(masker.Asked.size(), 1U);
  EXPECT_EQ(masker.Asked.front().first, "Ave");
  masker.Answer();
  EXPECT_EQ(said, (std::vector<ChatLine>{{.Message = "*Ave", .SenderName = "*A"}}));
}

}  // namespace

}  // namespace game
