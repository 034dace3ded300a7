#include <gmock/gmock.h>

#include "engine/graphics/Fonts.h"
#include "engine/graphics/TextLayout.h"
#include "engine/storage/Log.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> linesOf(const TextLayout& layout) {
  std::vector<std::string> lines;
  for (const TextLine& line : layout.Lines()) lines.push_back(layout.Text().substr(line.Begin, line.End - line.Begin));
  return lines;
}

class TextLayoutTests : public testing::Test {
protected:
  TextLayout set(std::string_view text, float width, float height = TextLayout::Unlimited) {
    return TextLayout(fonts, text, style, {{0, 0}, {width, height}});
  }

  Fonts fonts;
  TextStyle style;
};

TEST_F(TextLayoutTests, BreaksLinesWhereTheLanguageAllowsIt) {
  style.Size = 20;
  EXPECT_THAT(linesOf(set("Rome trades with Carthage", 120)), ElementsAre("Rome trades ", "with ", "Carthage"));
  // Japanese breaks between letters, but no full stop begins a line.
  EXPECT_THAT(linesOf(set("市場で塩を売る。", 141)), ElementsAre("市場で塩を売", "る。"));
  EXPECT_THAT(linesOf(set("市場で塩を売。", 121)), ElementsAre("市場で塩を", "売。"));
  EXPECT_THAT(linesOf(set("로마는 시장에서", 100)), ElementsAre("로마는 ", "시장에서"));
  EXPECT_THAT(linesOf(set("one\n\ntwo", 500)), ElementsAre("one", "", "two"));
}

TEST_F(TextLayoutTests, TakesJustTheWidthThatItMeasured) {
  for (const float size : {13.0f, 17.3f, 24.0f, 61.7f}) {
    style.Size = size;
    const glm::vec2 wanted = MeasureText(fonts, "Brick, food, tool, wine and cloth", style);
    EXPECT_EQ(set("Brick, food, tool, wine and cloth", wanted.x).Lines().size(), 1) << size;
  }
}

TEST_F(TextLayoutTests, ReadsTagsButNeverInWhatPlayersType) {
  const std::string text = "<b>2</b> < icon = ic_good_salt > a<b, <color=#FF000080>red</color>";
  TextLayout layout = set(text, 900);
  EXPECT_EQ(layout.Text(), "2 \uFFFC a<b, red");
  ASSERT_NE(layout.FindBox("ic_good_salt"), nullptr);
  EXPECT_FLOAT_EQ(layout.FindBox("ic_good_salt")->Area.Size.x, style.Size);
  EXPECT_TRUE(layout.Glyphs().front().Color == glm::vec4(1));
  EXPECT_NEAR(layout.Glyphs().back().Color.a, 0.5f, 0.01f);

  style.ReadsTags = false;
  layout = set(text, 900);
  EXPECT_EQ(layout.Text(), text);
  EXPECT_TRUE(layout.Boxes().empty());
  EXPECT_EQ(set("\xFFx\xE4\xB8", 900).Text(), "\uFFFDx\uFFFD\uFFFD");
}

}  // namespace
}  // namespace engine
