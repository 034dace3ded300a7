/*
 * Supplies the parts that the pages are built from, so that they share one look. The functions
 * that add something append a child to the given node, set it up and return the node or component
 * with which the caller goes on. Two others change how an existing node is laid out, and reuse its
 * LayoutElement if it has one. Positions are mostly left to layout groups; backgrounds and scroll
 * bars are exempt from them and follow the edges of their parent.
 */
#include "tools/gallery/pages/Kit.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/ScrollBar.h"

using namespace engine;

namespace gallery {

namespace {

constexpr float ColumnWidth = 588;

/// Lies behind what a layout group arranges.
void addBackground(Node& parent, std::string_view picture, float overhang, float alpha) {
  Node& node = parent.AddChild("Background");
  // A negative inset reaches beyond the parent: an overhang of 24 makes the picture 48 wider and
  // higher, as the shadow of a sheet needs.
  Rectangle::Of(node).Stretch(glm::vec4(-overhang));
  node.Add<LayoutElement>().SetIgnored(true);
  auto& view = node.Add<PictureView>();
  view.SetPicture(picture);
  view.SetAlpha(alpha);
  view.SetTakesHits(false);
}

}  // namespace

// Returns the inner node, to which sheets are added, and not the column itself. The outer node
// carries the width: 588 if there is room, less on a narrow screen, never a share of what is left
// over.
Node& AddColumn(Node& page) {
  Node& column = page.AddChild("Column");
  column.Add<LayoutElement>().Set(Horizontal, {.Min = 0, .Preferred = ColumnWidth, .Flexible = 0});
  // Renamed at once, since FindChild looks for this name below.
  AddColumnOf(column, 24).GetNode().Name = "Sheets";
  auto& group = column.Add<VerticalGroup>();
  group.SetSpreads(Horizontal, true);
  return *column.FindChild("Sheets");
}

Node& AddSheet(Node& column, std::string_view title) {
  Node& sheet = column.AddChild(std::string(title));
  auto& group = sheet.Add<VerticalGroup>();
  group.SetPadding({.Left = 30, .Right = 30, .Top = 22, .Bottom = 28});
  group.SetSpacing(14);
  group.SetSpreads(Horizontal, true);
  // The shadow comes first, then the panel, then the heading, from back to front.
  addBackground(sheet, "shadow", 24, 0.5f);
  addBackground(sheet, "panel", 0, 1);
  Label& heading = AddText(sheet, title, 30);
  heading.SetColor(Terracotta);
  heading.Restyle([](TextStyle& style) { style.Font = "Heading"; });
  return sheet;
}

// A component of 0 leaves its axis as it is, so {0, 44} fixes only the height. The height is also
// the minimum, while the width may shrink to nothing when room is short.
void FixSize(Node& node, const glm::vec2& size) {
  auto* element = node.Find<LayoutElement>();
  if (!element) element = &node.Add<LayoutElement>();
  for (const Axis axis : {Horizontal, Vertical}) {
    if (size[axis] > 0) element->Set(axis, {.Min = axis == Vertical ? size.y : 0, .Preferred = size[axis]});
  }
}

// With nothing preferred and an equal flexible part, nodes treated so divide the free width
// evenly, whatever they contain. Only the horizontal axis is set, so a height from FixSize
// remains.
void ShareRoom(Node& node) {
  auto* element = node.Find<LayoutElement>();
  if (!element) element = &node.Add<LayoutElement>();
  element->Set(Horizontal, {.Min = 0, .Preferred = 0, .Flexible = 1});
}

Node& AddBox(Node& parent, std::string_view name, const glm::vec2& size) {
  Node& node = parent.AddChild(std::string(name));
  // The size is given twice: directly for parents that do not arrange their children, and through
  // the LayoutElement for groups that do.
  Rectangle::Of(node).SetSizeDelta(size);
  FixSize(node, size);
  return node;
}

LineGroup& AddRow(Node& parent, float spacing) {
  auto& row = parent.AddChild("Row").Add<HorizontalGroup>();
  row.SetSpacing(spacing);
  row.SetAlignment({0, 0.5f});
  return row;
}

LineGroup& AddColumnOf(Node& parent, float spacing) {
  auto& column = parent.AddChild("Column").Add<VerticalGroup>();
  column.SetSpacing(spacing);
  column.SetSpreads(Horizontal, true);
  return column;
}

Label& AddText(Node& parent, std::string_view text, float size) {
  auto& label = parent.AddChild("Text").Add<Label>();
  // Lets pointers through to whatever the text lies on, so that the caption of a button does not
  // get in the way of a click.
  label.SetTakesHits(false);
  label.SetColor(Ink);
  label.SetText(text);
  label.Restyle([&](TextStyle& style) { style.Size = size; });
  return label;
}

Label& AddNote(Node& parent, std::string_view text) {
  Label& note = AddText(parent, text, NoteSize);
  note.SetColor(FadedInk);
  return note;
}

PictureView& AddPicture(Node& parent, std::string_view picture, const glm::vec2& size) {
  // The node is named after the picture. Callers that want to find it by another name rename it.
  auto& view = AddBox(parent, picture, size).Add<PictureView>();
  view.SetPicture(picture);
  view.SetTakesHits(false);
  return view;
}

Node& AddTile(Node& parent, std::string_view word, const glm::vec4& color, const glm::vec2& size) {
  Node& tile = AddBox(parent, word, size);
  tile.Add<PictureView>().SetColor(color);
  Label& label = AddText(tile, word, NoteSize);
  label.GetRectangle().Stretch(glm::vec4(4));
  label.SetColor(Light);
  label.Restyle([](TextStyle& style) { style.Alignment = TextAlignment::MiddleCenter; });
  return tile;
}

Button& AddButton(Node& parent, std::string_view caption, std::string_view icon) {
  Node& node = parent.AddChild(std::string(caption));
  FixSize(node, {0, ControlHeight});
  node.Add<PictureView>().SetPicture("button");
  auto& line = node.Add<HorizontalGroup>();
  line.SetPadding({.Left = 22, .Right = 22, .Top = 4, .Bottom = 9});
  line.SetSpacing(10);
  line.SetAlignment({0.5f, 0.5f});
  // An empty icon or caption adds no child, so no gap is left for it in the line.
  if (!icon.empty()) AddPicture(node, icon, {32, 32});
  if (!caption.empty()) AddText(node, caption).Restyle([](TextStyle& style) { style.Bold = true; });
  auto& button = node.Add<Button>();
  // The normal colour is not given and keeps its default.
  button.SetColors({.Highlighted = {1.05f, 0.98f, 0.82f, 1},
                    .Pressed = {0.86f, 0.76f, 0.62f, 1},
                    .Selected = {0.98f, 0.88f, 0.66f, 1}});
  return button;
}

// Only builds the bar. The caller connects it to a ScrollView with SetBar.
ScrollBar& AddScrollBar(Node& parent) {
  Node& track = parent.AddChild("Bar");
  track.Add<LayoutElement>().SetIgnored(true);
  Rectangle& rectangle = Rectangle::Of(track);
  // Anchored along the whole right edge, with the pivot on that edge, so the 14 units of width
  // extend inwards over the content.
  rectangle.SetAnchors({1, 0}, {1, 1});
  rectangle.SetPivot({1, 0.5f});
  rectangle.SetSizeDelta({14, 0});
  track.Add<PictureView>().SetPicture("slider_track");
  auto& handle = track.AddChild("Handle").Add<PictureView>();
  handle.SetPicture("slider_fill");
  handle.GetRectangle().SetSizeDelta({0, 0});
  auto& bar = track.Add<ScrollBar>();
  bar.SetGrowsTo(Direction::Up);
  bar.SetHandle(handle.GetNode());
  bar.SetTarget(handle);
  return bar;
}

}  // namespace gallery
