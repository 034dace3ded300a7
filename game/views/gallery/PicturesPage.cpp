/*
 * Builds a page about pictures: how they fit into an area, how they are partly filled, tinted and
 * faded, and how masks cut them. Most examples go through addNamed, which returns the picture, so
 * that the caller can set what its note describes. The masks are put on the node of such a picture
 * and cut the stripes that are added as its children.
 */
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureMask.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/RectangleMask.h"
#include "game/views/gallery/Sheets.h"

using namespace engine;

namespace game::gallery {

using namespace look;

namespace {

/// Adds a picture with a note below it.
PictureView& addNamed(Node& row, std::string_view note, std::string_view picture, const glm::vec2& size) {
  Node& column = look::AddColumn(row, "Column", 4);
  // The column is as wide as the picture, whatever the length of the note, so pictures in a row
  // stand at even distances.
  SetSize(column, size.x, -1);
  Node& place = AddPlace(column, "Place", {0, size.y});
  auto& view = AddPictureOf(place, picture, size);
  AddNote(column, note).Restyle([](TextStyle& style) { style.Alignment = TextAlignment::UpperCenter; });
  return view;
}

void addPictureFits(Node& column) {
  Node& sheet = AddSheet(column, "One picture in a larger area");
  Node& row = AddRow(sheet, "Row", 18);
  addNamed(row, "stretched", "panel", {160, 120}).SetFit(PictureView::Fit::Stretched);
  addNamed(row, "sliced", "panel", {160, 120}).SetFit(PictureView::Fit::Sliced);
  addNamed(row, "tiled", "meander", {160, 120}).SetFit(PictureView::Fit::Tiled);
  Node& second = AddRow(sheet, "Row", 18);
  addNamed(second, "border, double", "panel", {160, 120}).SetBorderScale(2);
  addNamed(second, "border alone", "frame", {160, 120}).SetFillsCenter(false);
  auto& whole = addNamed(second, "keeps its shape", "ic_ship", {160, 120});
  // Stretching and keeping the shape work together here: the icon grows to fit the area but isn't
  // distorted, unlike the first example.
  whole.SetFit(PictureView::Fit::Stretched);
  whole.SetKeepsAspect(true);
}

void addFills(Node& column) {
  using Fill = PictureView::Fill;
  constexpr std::pair<std::string_view, Fill> Fills[] = {
      {"from left", Fill::FromLeft}, {"from right", Fill::FromRight}, {"from below", Fill::FromBottom},
      {"from above", Fill::FromTop}, {"clockwise", Fill::Clockwise},  {"against it", Fill::CounterClockwise},
  };
  Node& sheet = AddSheet(column, "Filled to two thirds");
  // Puts three examples into a row. The inner loop doesn't check the end of the table, so the
  // number of entries has to be a multiple of three: six give the rows 0 to 2 and 3 to 5.
  for (size_t first = 0; first < std::size(Fills); first += 3) {
    Node& row = AddRow(sheet, "Row", 18);
    for (size_t index = first; index < first + 3; ++index) {
      const auto& [name, fill] = Fills[index];
      auto& view = addNamed(row, name, "ic_coin", {160, 110});
      view.SetFit(PictureView::Fit::Stretched);
      view.SetKeepsAspect(true);
      view.SetFill(fill);
      view.SetFillAmount(0.667f);
    }
  }
}

void addTints(Node& column) {
  Node& sheet = AddSheet(column, "Tinted, faded and missing");
  Node& row = AddRow(sheet, "Row", 12);
  for (const glm::vec4& color : {Parchment, Terracotta, Sea, Olive, Gold}) {
    AddPictureOf(row, "circle", {70, 70}).SetColor(color);
  }
  // The name is meant to match no picture, so that the sheet shows what appears in place of a
  // missing one. An asset of this name would spoil the example.
  AddPictureOf(row, "gallery_has_no_such_picture", {70, 70});

  AddNote(sheet, "Groups fade all that is in them together");
  Node& groups = AddRow(sheet, "Row", 18);
  for (const float alpha : {1.f, 0.6f, 0.25f}) {
    Node& card = AddPlace(groups, "Card", {160, 80});
    // Set once on the card, the alpha applies to the panel, the coin and the number, which have no
    // alpha of their own set here.
    card.Add<ElementGroup>().SetAlpha(alpha);
    card.Add<PictureView>().SetPicture("panel_red");
    auto& line = card.Add<HorizontalGroup>();
    line.SetAlignment({0.5f, 0.5f});
    line.SetSpacing(8);
    AddPictureOf(card, "ic_coin", {44, 44});
    AddWords(card, "12", 30).SetColor(Parchment);
  }
}

/// Adds stripes that are larger than their parent, which shows how a mask cuts them off.
void addStripes(Node& opening) {
  constexpr glm::vec4 Colors[] = {Terracotta, Parchment, Sea, Gold};
  for (int index = 0; index < 16; ++index) {
    Rectangle& stripe = Rectangle::Of(AddPlace(opening, "Stripe", {16, 320}));
    // The stripes are 18 apart from x -144 to 126 and 16 wide. Turned by 30 degrees they are 18 *
    // cos(30°), about 15.6, apart across their length, so neighbours just touch and no gap shows.
    // A wider step would open gaps.
    stripe.SetAnchoredPosition({(index - 8) * 18, 0});
    stripe.SetLocalRotation(glm::angleAxis(glm::radians(-30.f), glm::vec3(0, 0, 1)));
    stripe.GetNode().Add<PictureView>().SetColor(Colors[index % 4]);
  }
}

void addMasks(Node& column) {
  Node& sheet = AddSheet(column, "Masks");
  Node& row = AddRow(sheet, "Row", 18);
  // Adds a circle with a note and returns its node, which gets the mask and the stripes.
  const auto addOpening = [&](std::string_view note) -> Node& {
    return addNamed(row, note, "circle", {160, 150}).GetNode();
  };
  Node& area = addOpening("rectangle");
  // This mask cuts by the rectangle and not by the picture, so the circle is made transparent to
  // leave just the stripes.
  area.Find<PictureView>()->SetColor({0, 0, 0, 0});
  area.Add<RectangleMask>().SetPadding({0, 20, 0, 20});
  addStripes(area);
  Node& round = addOpening("picture");
  // Cuts the children by the shape of the circle on the same node.
  round.Add<PictureMask>();
  addStripes(round);
  Node& both = addOpening("one in the other");
  // The outer circle only cuts and isn't drawn itself.
  both.Add<PictureMask>().SetShowsPicture(false);
  Node& inner = both.AddChild("Inner");
  Rectangle::Of(inner).SetSizeDelta({160, 150});
  // The inner circle is as large as the outer one and moved 44 to the right. Its stripes are below
  // both masks and appear only where the circles overlap, at most 160 - 44 = 116 wide.
  Rectangle::Of(inner).SetAnchoredPosition({44, 0});
  auto& second = inner.Add<PictureView>();
  second.SetPicture("circle");
  inner.Add<PictureMask>();
  addStripes(inner);
}

void addIcons(Node& column) {
  Node& sheet = AddSheet(column, "Goods and gods");
  // Both arrays need the same number of icons, because the list in the loop can hold only one type
  // and the length is part of an array's type.
  for (const auto& icons :
       {std::array{"ic_good_brick", "ic_good_food", "ic_good_tool", "ic_good_wine", "ic_good_cloth", "ic_good_salt"},
        std::array{"ic_jupiter", "ic_saturnus", "ic_mercurius", "ic_minerva", "ic_vesta", "ic_mars"}}) {
    Node& row = AddRow(sheet, "Row", 12);
    for (const char* icon : icons) AddPictureOf(row, icon, {76, 76});
  }
}

}  // namespace

// Fills and the other sheets are spread over three columns by topic; a sheet's place follows from
// the order of the calls.
void BuildPictures(Node& view) {
  Node& sheets = AddPage(view);
  Node& first = gallery::AddColumn(sheets);
  addPictureFits(first);
  addIcons(first);
  addFills(gallery::AddColumn(sheets));
  Node& third = gallery::AddColumn(sheets);
  addMasks(third);
  addTints(third);
}

}  // namespace game::gallery
