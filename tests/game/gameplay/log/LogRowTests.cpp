#include <gtest/gtest.h>

#include "game/gameplay/log/history/LogRow.h"

namespace {

using game::LogRow;

struct Case {
  std::string Doer, Text, Below;
};

/// In every language, the sentence goes on where the name has stood.
TEST(LogRow, DoesNotRepeatTheNameAboveIt) {
  const Case cases[] = {
      {"Anna", "Anna gains 3.", "Gains 3."},
      {"Anna", "Anna: нет места.", "Нет места."},
      {"Anna", "Annaには場所がありません。", "場所がありません。"},
      {"Anna", "Anna 님이 어시장에 있습니다.", "어시장에 있습니다."},
      {"Anna", "Anna打出商人。", "打出商人。"},
      {"Anna", "A tile helps Anna.", "A tile helps Anna."},
      {"Anna Livia", "Anna Livia gains 3.", "Anna Livia gains 3."},
  };
  for (const auto& [doer, text, below] : cases) {
    LogRow row;
    row.Doer = doer;
    row.Text = text;
    EXPECT_EQ(row.TextBelow("Anna"), below);
  }
}

}  // namespace
