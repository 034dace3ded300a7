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
  TextLayout set(std::string_view text, float width = TextLayout::Unlimited, float height = TextLayout::Unlimited) {
    return TextLayout(fonts, text, style, {{0, 0}, {width, height}});
  }

  Fonts fonts;
  TextStyle style;
};

TEST_F(TextLayoutTests, BreaksLinesWhereTheLanguageAllowsIt) {
  style.Size = 20;
  EXPECT_THAT(linesOf(set("Rome trades with Carthage", 120)), ElementsAre("Rome trades ", "with ", "Carthage"));
  EXPECT_THAT(linesOf(set("See Rome – a city", 95)), ElementsAre("See ", "Rome – a ", "city"))
      << "a dash begins no line";
  // Japanese lines can break between any letters, but a full stop never begins a line.
  EXPECT_THAT(linesOf(set("市場で塩を売る。", 141)), ElementsAre("市場で塩を売", "る。"));
  EXPECT_THAT(linesOf(set("市場で塩を売。", 121)), ElementsAre("市場で塩を", "売。"));
  EXPECT_THAT(linesOf(set("市場でワインを売る", 101)), ElementsAre("市場で", "ワインを売", "る")) << "a foreign word";
  EXPECT_THAT(linesOf(set("市場で塩を1つ売る", 131)), ElementsAre("市場で塩を", "1つ売る")) << "a number of things";
  EXPECT_THAT(linesOf(set("로마는 시장에서", 100)), ElementsAre("로마는 ", "시장에서"));
  EXPECT_THAT(linesOf(set("one\n\ntwo", 500)), ElementsAre("one", "", "two"));
}

TEST_F(TextLayoutTests, LeavesNoWordAloneInTheMiddle) {
  style.Size = 20;
  const auto lines = [this] { return linesOf(set("Trade and settle in the Roman world", 300)); };
  EXPECT_THAT(lines(), ElementsAre("Trade and settle in the Roman ", "world"));
  style.Alignment = TextAlignment::MiddleCenter;
  EXPECT_THAT(lines(), ElementsAre("Trade and settle in ", "the Roman world"));
  style.Alignment = TextAlignment::MiddleLeft;
  style.HasEvenLines = true;
  EXPECT_THAT(lines(), ElementsAre("Trade and settle in ", "the Roman world"));
}

TEST_F(TextLayoutTests, TakesJustTheWidthThatItMeasured) {
  for (const float size : {13.0f, 17.3f, 24.0f, 61.7f}) {
    style.Size = size;
    const float wanted = set("Brick, food, tool, wine and cloth").Size().x;
    EXPECT_EQ(set("Brick, food, tool, wine and cloth", wanted).Lines().size(), 1) << size;
  }
}

TEST_F(TextLayoutTests, ReadsTagsButNeverInWhatPlayersType) {
  const std::string text = "<b>2</b> < icon = ic_good_salt > a<b, <color=#FF000080>red</color>";
  TextLayout layout = set(text, 900);
  EXPECT_EQ(layout.Text(), "2 \uFFFC a<b, red");
  ASSERT_EQ(layout.Boxes().size(), 1);
  EXPECT_EQ(layout.Boxes()[0].Name, "ic_good_salt");
  EXPECT_FLOAT_EQ(layout.Boxes()[0].Area.Size.x, style.Size);
  EXPECT_TRUE(layout.Glyphs().front().Color == glm::vec4(1));
  EXPECT_NEAR(layout.Glyphs().back().Color.a, 0.5f, 0.01f);

  style.ReadsTags = false;
  layout = set(text, 900);
  EXPECT_EQ(layout.Text(), text);
  EXPECT_TRUE(layout.Boxes().empty());
  EXPECT_EQ(set("\xFFx\xE4\xB8", 900).Text(), "\uFFFDx\uFFFD\uFFFD");
}

TEST_F(TextLayoutTests, StandsWhereItsAlignmentSays) {
  // The area is 300 x 200 with its corner at 10, 20.
  const float height = set("Ostia").Size().y;
  const float width = set("Ostia").Size().x;
  const float columns[] = {10, 160 - width / 2, 310 - width};
  const float rows[] = {220 - height, 120 - height / 2, 20};
  for (int alignment = 0; alignment < 9; ++alignment) {
    style.Alignment = static_cast<TextAlignment>(alignment);
    const TextLayout layout(fonts, "Ostia", style, {{10, 20}, {300, 200}});
    EXPECT_NEAR(layout.Lines()[0].Area.Min.x, columns[alignment % 3], 0.01f) << alignment;
    EXPECT_NEAR(layout.Lines()[0].Area.Min.y, rows[alignment / 3], 0.01f) << alignment;
  }
}

TEST_F(TextLayoutTests, TakesTheLargestSizeThatFits) {
  const std::string text = "Colonists sail from Neapolis to Alexandria";
  style.SmallestSize = 10;
  style.LargestSize = 60;
  const TextLayout best = set(text, 200, 80);
  EXPECT_LE(best.Size().y, 80);
  EXPECT_LE(best.Size().x, 200);
  style.SmallestSize = style.LargestSize = 0;
  style.Size = best.FontSize() + 1;
  const TextLayout larger = set(text, 200, 80);
  EXPECT_GT(larger.Size().y, 80);
}

TEST_F(TextLayoutTests, ShrinksALittleWhereThatSavesALine) {
  const std::string text = "Choose a card and play it";
  const float width = set(text).Size().x;
  style.SmallestSize = style.Size * 0.8f;
  EXPECT_EQ(set(text, width * 0.9f).Lines().size(), 1);
  const TextLayout wrapped = set(text, width * 0.7f);
  EXPECT_EQ(wrapped.Lines().size(), 2);
  EXPECT_EQ(wrapped.FontSize(), style.Size);
}

TEST_F(TextLayoutTests, CutsOffWhatDoesNotFit) {
  const float oneLine = set("x").Size().y;
  style.Overflow = TextOverflow::Cut;
  EXPECT_THAT(linesOf(set("wine\nsalt\nfish", 300, oneLine * 2.5f)), ElementsAre("wine", "salt"));
  style.Overflow = TextOverflow::Ellipsis;
  style.Wraps = false;
  const float width = set("a longer").Size().x;
  const TextLayout layout = set("a longer name", width, oneLine);
  EXPECT_THAT(linesOf(layout), ElementsAre("a longe"));
  EXPECT_LE(layout.Size().x, width);
}

TEST_F(TextLayoutTests, PutsTheCaretBetweenLetters) {
  style.ReadsTags = false;
  const std::string text = "fish\nżółć";
  const TextLayout layout = set(text, 300);
  for (const size_t byte : {0, 1, 2, 4, 5, 7, 9, 11, 13}) {
    const Rect caret = layout.CaretAt(byte);
    EXPECT_EQ(layout.ByteAt(caret.Center()), byte);
    EXPECT_EQ(caret.Center().y, layout.Lines()[byte < 5 ? 0 : 1].Area.Center().y);
  }
}

TEST(FontsTests, HaveWhatPlayersWriteToEachOther) {
  Fonts fonts;
  for (const char32_t letter : U"gż€Жゆ길🏛👍😂🤦🥳") {
    const FontFace* face = fonts.Choose("Reading", false, false, letter).Face;
    EXPECT_TRUE(letter == 0 || (face && face->Has(letter))) << static_cast<uint32_t>(letter);
  }
}

TEST(FontsTests, ShowTextsWithoutAnyFont) {
  const LogCapture log;
  Fonts none("/nowhere");
  const TextLayout layout(none, "Roma", {}, {{0, 0}, {500, 100}});
  EXPECT_GT(layout.Size().x, 0);
  EXPECT_EQ(layout.Glyphs().size(), 4);
  EXPECT_FALSE(log.Errors().empty());
}

}  // namespace
}  // namespace engine
