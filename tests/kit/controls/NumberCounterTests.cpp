/*
 * Checks a label that counts towards a number in whole steps. The fixture puts the counter on the
 * label's node with ten steps a second, and frames of a tenth of a second make every step visible.
 * The tests cover the size of the steps, the grouping of digits and counts that are interrupted.
 */
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "kit/controls/numbers/NumberCounter.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

namespace {

struct NumberCounterTest : engine::CanvasTest {
  engine::Label& label = canvas->GetNode().AddChild("number").Add<engine::Label>();
  NumberCounter& counter = label.GetNode().Add<NumberCounter>();

  NumberCounterTest() {
    counter.Text = label;
    counter.CountFPS = 10;
  }

  // The text is read before the frame runs, so the first entry is the step that ChangeNumber()
  // takes at once.
  std::vector<std::string> shown(int frames) {
    std::vector<std::string> texts;
    for (int frame = 0; frame < frames; ++frame) {
      texts.push_back(label.Text());
      scene.RunFrame(0.1);
    }
    return texts;
  }
};

}  // namespace

TEST_F(NumberCounterTest, CountsInWholeSteps) {
  // 25 / 10 = 2.5 is rounded away from zero to 3, and the last step stops at 25 instead of 27.
  // Downwards, -5 / 10 becomes -1.
  counter.ChangeNumber(25);
  EXPECT_THAT(shown(9), testing::ElementsAre("3", "6", "9", "12", "15", "18", "21", "24", "25"));
  counter.ChangeNumber(20);
  EXPECT_THAT(shown(6), testing::ElementsAre("24", "23", "22", "21", "20", "20"));
}

TEST_F(NumberCounterTest, GroupsDigitsAsTheLanguageDoes) {
  constexpr std::tuple<Language, int, std::string_view> Cases[] = {{Language::English, 999, "999"},
                                                                   {Language::English, -1234, "-1,234"},
                                                                   {Language::English, -123, "-123"},
                                                                   {Language::German, 1234567, "1.234.567"},
                                                                   {Language::French, 12345, "12\u00a0345"}};
  const FreshSettings settings;
  for (const auto& [language, number, text] : Cases) {
    GlobalPrefs_core::Instance().SetLanguage(language);
    counter.ChangeNumber(number, 0);
    EXPECT_EQ(label.Text(), text);
  }
}

TEST_F(NumberCounterTest, EndsAtTheNumberWhateverHappens) {
  counter.ChangeNumber(100);
  shown(2);
  counter.ChangeNumber(50);
  EXPECT_THAT(shown(2), testing::ElementsAre("95", "90")) << "it goes on from the number that it was counting to";
  // Without its node the counter can't go on, so it jumps to the target.
  label.GetNode().SetActive(false);
  EXPECT_EQ(label.Text(), "50");
  counter.ChangeNumber(7);
  EXPECT_EQ(label.Text(), "7");
  label.GetNode().SetActive(true);
  counter.ChangeNumber(9, 0);
  EXPECT_EQ(label.Text(), "9");
}
