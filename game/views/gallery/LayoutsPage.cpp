/*
 * Builds a page that shows how elements are arranged: by groups in lines, grids and flows, by
 * anchors, and by hand with rotation and scale. Most examples put tiles into a pale room, so that
 * the area of the parent can be told from its content. Where a group arranges the tiles, it sets
 * their places; the examples for anchors and turned tiles have no group and set the places
 * themselves.
 */
#include <fmt/format.h>

#include "engine/interface/FlowGroup.h"
#include "engine/interface/GridGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "game/views/gallery/Sheets.h"

using namespace engine;

namespace game::gallery {

using namespace look;

namespace {

// addLines uses the first three entries without a check; the other examples wrap around with % 4.
constexpr glm::vec4 Colors[] = {Terracotta, Sea, Olive, Bronze};

/// Adds a pale area that shows the size of a group.
Node& addRoom(Node& sheet, float height) {
  Node& room = sheet.AddChild("Room");
  // With 0 no size is set here, which leaves the height to the group that the caller adds to the
  // room.
  if (height > 0) SetSize(room, -1, height);
  room.Add<PictureView>().SetColor({glm::vec3(Gold), 0.2f});
  return room;
}

void addLines(Node& column) {
  Node& sheet = AddSheet(column, "Lines");
  AddNote(sheet, "Flexible shares: 1, 2 and 3 parts of what is left");
  Node& shares = addRoom(sheet, 0);
  shares.Add<HorizontalGroup>().SetSpacing(8);
  for (int part = 1; part <= 3; ++part) {
    Node& tile = AddTile(shares, std::to_string(part), Colors[part - 1], {0, 48});
    // Minimum and preferred width are 0, so the whole width apart from the gaps is shared out by
    // the flexible parts. In a room 616 wide two gaps of 8 leave 600, and the tiles get 100, 200
    // and 300. The tile must already have a LayoutElement, as the result of Find is used
    // unchecked.
    tile.Find<LayoutElement>()->Set(Horizontal, {.Min = 0, .Preferred = 0, .Flexible = static_cast<float>(part)});
  }

  AddNote(sheet, "The last one first, at the right");
  Node& reversed = addRoom(sheet, 0);
  auto& line = reversed.Add<HorizontalGroup>();
  line.SetReversed(true);
  line.SetAlignment({1, 0.5f});
  line.SetSpacing(8);
  for (int index = 0; index < 3; ++index) {
    AddTile(reversed, fmt::format("{}", index + 1), Colors[index], {90, 48});
  }

  AddNote(sheet, "Negative spacing: cards in a hand");
  Node& hand = addRoom(sheet, 0);
  auto& cards = hand.Add<HorizontalGroup>();
  // A card is 100 wide, so the next one starts 54 after it and covers the rest. Seven cards take 6
  // * 54 + 100 = 424.
  cards.SetSpacing(-46);
  cards.SetAlignment({0.5f, 0.5f});
  cards.SetPadding({.Left = 0, .Right = 0, .Top = 10, .Bottom = 10});
  for (int index = 0; index < 7; ++index) AddPictureOf(hand, "panel_red", {100, 140});
}

void addGrids(Node& column) {
  Node& sheet = AddSheet(column, "Grids");
  // Fills a room with ten numbered tiles, so that the numbers show the order in which the cells
  // are taken. Four columns need three rows for them and leave two cells empty.
  const auto fill = [](Node& room, GridGroup::Limit limit, int count, Axis along) {
    auto& grid = room.Add<GridGroup>();
    grid.SetLimit(limit, count);
    grid.SetAlong(along);
    grid.SetCellSize({64, 46});
    grid.SetSpacing({8, 8});
    grid.SetAlignment({0.5f, 0.5f});
    grid.SetPadding({.Left = 8, .Right = 8, .Top = 8, .Bottom = 8});
    for (int index = 0; index < 10; ++index) AddTile(room, std::to_string(index + 1), Colors[index % 4], {64, 46});
  };
  AddNote(sheet, "As many as the width has room for");
  fill(addRoom(sheet, 0), GridGroup::Limit::Width, 1, Horizontal);
  AddNote(sheet, "Four columns, one after the other");
  fill(addRoom(sheet, 0), GridGroup::Limit::Columns, 4, Vertical);
}

void addFlow(Node& column) {
  Node& sheet = AddSheet(column, "Flow");
  AddNote(sheet, "Each as wide as its word, in as many rows as it takes");
  Node& room = addRoom(sheet, 0);
  auto& flow = room.Add<FlowGroup>();
  flow.SetSpacing({8, 8});
  flow.SetPadding({.Left = 8, .Right = 8, .Top = 8, .Bottom = 8});
  int index = 0;
  for (const std::string_view city :
       {"Roma", "Brundisium", "Ostia", "Colonia Agrippina", "Genua", "Massilia", "Tarraco", "Nova Carthago", "Gades"}) {
    Node& word = room.AddChild(std::string(city));
    word.Add<PictureView>().SetColor(Colors[index++ % 4]);
    // The group takes its size from the word: the tile is 28 wider and 12 higher than the text in
    // it.
    word.Add<HorizontalGroup>().SetPadding({.Left = 14, .Right = 14, .Top = 6, .Bottom = 6});
    AddWords(word, city).SetColor(Parchment);
  }
}

/// An example of anchors, which place an element in a parent of any size.
struct Anchoring {
  std::string_view Name;
  // Min and Max are fractions of the parent, from (0, 0) at the lower left to (1, 1) at the upper
  // right. If they are equal, the element hangs on one point.
  glm::vec2 Min;
  glm::vec2 Max;
  glm::vec2 Pivot;
  // Is added to the span between the anchors. For equal anchors it is the whole size; for anchors
  // from 0 to 1 a width of 0 means the width of the parent, 528 or 340 below.
  glm::vec2 SizeDelta;
};
// In the four corners the pivot equals the anchor, which puts the tile's own corner on the
// parent's corner and keeps it inside.
constexpr Anchoring Anchorings[] = {
    {"upper left", {0, 1}, {0, 1}, {0, 1}, {140, 44}},
    {"upper right", {1, 1}, {1, 1}, {1, 1}, {140, 44}},
    {"lower left", {0, 0}, {0, 0}, {0, 0}, {140, 44}},
    {"lower right", {1, 0}, {1, 0}, {1, 0}, {140, 44}},
    {"as wide as its parent", {0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}, {0, 44}},
};

void addAnchors(Node& column) {
  Node& sheet = AddSheet(column, "Anchors");
  for (const float width : {528.f, 340.f}) {
    AddNote(sheet, width > 500 ? "In a wide parent" : "In a narrow one");
    Node& row = AddRow(sheet, "Row", 16);
    Node& room = AddPlace(row, "Room", {width, 170});
    room.Add<PictureView>().SetColor({glm::vec3(Gold), 0.2f});
    int index = 0;
    for (const Anchoring& anchoring : Anchorings) {
      Rectangle& place = Rectangle::Of(AddTile(room, anchoring.Name, Colors[index++ % 4], {100, 44}));
      place.SetAnchors(anchoring.Min, anchoring.Max);
      place.SetPivot(anchoring.Pivot);
      // Replaces the size that AddTile was given.
      place.SetSizeDelta(anchoring.SizeDelta);
      // With no offset the pivot lies exactly on the anchor.
      place.SetAnchoredPosition({0, 0});
    }
  }
}

void addPlaces(Node& column) {
  Node& sheet = AddSheet(column, "Turned and scaled");
  // The room gets a fixed height, since it has no group that could derive one from the tiles.
  Node& room = addRoom(sheet, 190);
  for (int index = 0; index < 5; ++index) {
    Rectangle& place = Rectangle::Of(AddTile(room, "Pivot", Colors[index % 4], {100, 44}));
    // Tiles stand 100 apart from -200 to 200, turn by 30 degrees more each time up to 120, and
    // grow from 0.7 to 1.3. The same size of 100 by 44 is used for all, so the differences come
    // from rotation and scale alone.
    place.SetAnchoredPosition({-200 + index * 100, 0});
    place.SetLocalRotation(glm::angleAxis(glm::radians(index * 30.f), glm::vec3(0, 0, 1)));
    place.SetLocalScale(glm::vec3(0.7f + static_cast<float>(index) * 0.15f));
  }
}

}  // namespace

// Columns get their sheets from top to bottom in the order of the calls.
void BuildLayouts(Node& view) {
  Node& sheets = AddPage(view);
  Node& first = gallery::AddColumn(sheets);
  addLines(first);
  addPlaces(first);
  Node& second = gallery::AddColumn(sheets);
  addGrids(second);
  addFlow(second);
  addAnchors(gallery::AddColumn(sheets));
}

}  // namespace game::gallery
