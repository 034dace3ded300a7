/*
 * Fills a page with samples of what a label can do: styles, tags, pictures within a line,
 * alignment, fitting, overflow and line breaks in several scripts. BuildTexts makes three columns
 * and hands them to the add functions, which append their sheets, so the order of the calls is the
 * order on the page. Samples start from the defaults of AddWords or addFramed, and Restyle then
 * changes single fields of the style.
 */
#include "engine/interface/GridGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/Scene.h"
#include "game/views/gallery/Sheets.h"

using namespace engine;

namespace game::gallery {

using namespace look;

namespace {

/// Builds a small template that a text shows within a line.
void buildPrice(Node& node) {
  // No AddPlace gives the root of a template its size, so it sets its own 84 by 34, and the label
  // stretches over that.
  Rectangle::Of(node).SetSizeDelta({84, 34});
  node.Add<PictureView>().SetColor(Terracotta);
  Label& number = AddWords(node, "<b>12</b> <icon=ic_coin>", 22);
  number.SetColor(Parchment);
  number.GetRectangle().Stretch();
  number.Restyle([](TextStyle& style) { style.Alignment = TextAlignment::MiddleCenter; });
}

void addLetters(Node& column) {
  Node& sheet = AddSheet(column, "Letters");
  AddWords(sheet, "ROMA AETERNA", 44).Restyle([](TextStyle& style) { style.Font = "Heading"; });
  AddWords(sheet,
           "Plain, <b>bold</b>, <i>italic</i>, <b><i>both</i></b>, <color=#9c3e24>terracotta</color>, "
           "<color=#265e70>sea</color>");
  Label& outlined = AddWords(sheet, "Outlined", 44);
  outlined.SetColor(Gold);
  outlined.Restyle([](TextStyle& style) {
    style.Bold = true;
    style.OutlineWidth = 3;
    style.OutlineColor = Ink;
  });
  Label& shadowed = AddWords(sheet, "With a shadow", 44);
  shadowed.SetColor(Terracotta);
  shadowed.Restyle([](TextStyle& style) {
    style.Bold = true;
    style.ShadowOffset = {3, -3};
    style.ShadowColor = {glm::vec3(Ink), 0.45f};
  });
  AddWords(sheet, "Lines that stand 1.5 times as far from each other as the letters ask for.")
      .Restyle([](TextStyle& style) { style.LineSpacing = 1.5f; });
}

void addBoxes(Node& column) {
  Node& sheet = AddSheet(column, "Pictures and templates in a line");
  AddWords(sheet,
           "Take two <icon=ic_good_brick> bricks and a <icon=ic_good_tool> tool, sail <icon=ic_ship> to a city "
           "that has no <icon=ic_house> house yet, and pay its price.");
  // A tag is looked up as PrefabFolder plus its name: "Gallery/" and "Price" give "Gallery/Price".
  // Template and folder are therefore in place before SetText brings in the tags.
  sheet.GetScene().GetTemplates().Add("Gallery/Price", buildPrice);
  auto& offer = sheet.AddChild("Offer").Add<Label>();
  offer.PrefabFolder = "Gallery/";
  offer.SetColor(Ink);
  offer.SetText("The house costs <prefab=Price> today, not <prefab=Price> as last year.");
  Label& tinted = AddWords(sheet, "Tinted: <icon=circle> <icon=circle> <icon=circle>");
  // Boxes are counted from 0 in the order of their tags, so the three circles are 0, 1 and 2.
  tinted.TintBox(0, Terracotta);
  tinted.TintBox(1, Sea);
  tinted.TintBox(2, Olive);
  AddNote(sheet, "What players type is never read as tags:");
  // SetPlainText shows the tags as letters, where SetText would make the word bold and draw a
  // coin.
  AddWords(sheet, "").SetPlainText("<b>Ave</b> <icon=ic_coin>");
}

/// Adds a pale area with a text in it.
Label& addFramed(Node& parent, std::string_view text, const glm::vec2& size, float textSize = TextSize) {
  Node& frame = AddPlace(parent, "Frame", size);
  frame.Add<PictureView>().SetColor({glm::vec3(Gold), 0.22f});
  Label& label = AddWords(frame, text, textSize);
  label.GetRectangle().Stretch({8, 4, 8, 4});
  return label;
}

void addAlignments(Node& column) {
  Node& sheet = AddSheet(column, "Nine alignments");
  Node& room = sheet.AddChild("Room");
  auto& grid = room.Add<GridGroup>();
  // Three cells of 170 and two gaps of 9 make 528, just the width inside a sheet's padding.
  grid.SetLimit(GridGroup::Limit::Columns, 3);
  grid.SetCellSize({170, 74});
  grid.SetSpacing({9, 9});
  for (int index = 0; index < 9; ++index) {
    addFramed(room, "Roma\nOstia", {170, 74}, 20).Restyle([&](TextStyle& style) {
      // The cast relies on the values of TextAlignment running from 0 to 8 without a gap. Their
      // order decides which cell shows which alignment.
      style.Alignment = static_cast<TextAlignment>(index);
    });
  }
}

void addTextFits(Node& column) {
  constexpr std::string_view Text = "Whoever builds along the coast pays less for ships.";
  Node& sheet = AddSheet(column, "Best fit: between 12 and 34");
  Node& fits = AddRow(sheet, "Row", 9);
  // With two gaps of 9 these widths also add up to 528. The same sentence gets less room in each
  // frame than in the one before, so the sizes that the label picks can be compared.
  for (const float width : {250.f, 160.f, 100.f}) {
    addFramed(fits, Text, {width, 130}).Restyle([](TextStyle& style) {
      style.SmallestSize = 12;
      style.LargestSize = 34;
      style.Alignment = TextAlignment::MiddleCenter;
    });
  }

  Node& other = AddSheet(column, "Too long: shown, cut, with dots");
  Node& overflows = AddRow(other, "Row", 9);
  for (const TextOverflow overflow : {TextOverflow::Show, TextOverflow::Cut, TextOverflow::Ellipsis}) {
    addFramed(overflows, Text, {170, 76}, 22).Restyle([&](TextStyle& style) { style.Overflow = overflow; });
  }
  // With TextOverflow::Show the text runs on beyond its frame of 76, and this empty place gives it
  // room within the sheet.
  AddPlace(other, "Room for what stands out", {0, 58});
}

void addScripts(Node& column) {
  // Each pair holds a note and the sample below it. The samples contain no line breaks of their
  // own, so the label alone decides where a line ends.
  constexpr std::pair<std::string_view, std::string_view> Scripts[] = {
      {"Chinese: between any two signs, but not before a stop",
       "你的商人在地中海沿岸的城市之间航行，建造房屋，出售葡萄酒、布匹和工具。每座城市只能建造一座房屋。"},
      {"Japanese: small signs stay with the one before them",
       "あなたの商人は地中海の港から港へと旅をして、「ぶどう酒」や道具を売り、ちょっとした町にも家を建てます。"},
      {"Korean: between words", "상인들은 지중해의 항구를 오가며 포도주와 옷감을 팔고 새로운 도시에 집을 짓습니다."},
      {"Cyrillic", "Купцы плывут вдоль берегов Средиземного моря, продают вино и строят дома."},
      {"With marks", "Łódź żeglarza, İstanbul’a giden gemi, überall Häuser, une flotte à Fréjus, mañana."},
  };
  Node& sheet = AddSheet(column, "Lines break as each script wants");
  for (const auto& [note, text] : Scripts) {
    AddNote(sheet, note);
    AddWords(sheet, text);
  }
}

}  // namespace

void BuildTexts(Node& view) {
  Node& sheets = AddPage(view);
  Node& first = gallery::AddColumn(sheets);
  addLetters(first);
  addBoxes(first);
  Node& second = gallery::AddColumn(sheets);
  addAlignments(second);
  addTextFits(second);
  addScripts(gallery::AddColumn(sheets));
}

}  // namespace game::gallery
