/*
 * Builds the nested frame of a gallery page and the small pieces that fill it. AddPage, AddColumn
 * and AddSheet are called in that order, each taking the node that the one before returned, and a
 * sheet then serves as the parent of the pieces. AddPlace underlies pictures and tiles, AddWords
 * underlies notes, and callers may restyle what they get back.
 */
#include "game/views/gallery/Sheets.h"

#include "engine/interface/FlowGroup.h"
#include "game/windows/look/Column.h"

namespace game::gallery {

using engine::Node;

namespace {

// Less the padding of 30 on the left and right of a sheet, 528 remain for its contents. Rows in
// TextsPage.cpp are measured to fill exactly that, so change them together.
constexpr float ColumnWidth = 588;

}  // namespace

Node& AddPage(Node& view) {
  Node& page =
      look::AddLayer(look::AddScrolledPage(look::AddLayer(view, "Page", {24, 24, 44, 24}), "Sheets"), "Columns");
  auto& flow = page.Add<engine::FlowGroup>();
  flow.SetSpacing({26, 26});
  flow.SetAlignment({0.5f, 1});
  return page;
}

Node& AddColumn(Node& page) {
  Node& column = look::AddColumn(page, "Column", 24);
  look::SetSize(column, ColumnWidth, -1);
  return column;
}

Node& AddSheet(Node& column, std::string_view title) {
  Node& sheet = look::AddPanel(column, std::string(title)).GetNode();
  look::MakeColumn(sheet, 14, {.Left = 30, .Right = 30, .Top = 22, .Bottom = 28});
  auto& heading = look::AddTitle(sheet, "Title");
  heading.SetText(title);
  heading.Restyle([](engine::TextStyle& style) {
    style.Size = 30;
    style.Alignment = engine::TextAlignment::MiddleLeft;
  });
  return sheet;
}

Node& AddPlace(Node& parent, std::string_view name, const glm::vec2& size) {
  Node& node = look::AddBox(parent, std::string(name), size).GetNode();
  // Zero or less becomes -1, which leaves that side to the contents: {0, 58} is 58 high and has no
  // set width.
  look::SetSize(node, size.x > 0 ? size.x : -1, size.y > 0 ? size.y : -1);
  return node;
}

engine::Label& AddWords(Node& parent, std::string_view words, float size) {
  auto& text = look::AddText(parent, "Text", "", size);
  text.SetText(words);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::UpperLeft; });
  return text;
}

engine::Label& AddNote(Node& parent, std::string_view words) {
  auto& note = AddWords(parent, words, look::SmallTextSize);
  note.SetColor(look::FadedInk);
  return note;
}

engine::PictureView& AddPictureOf(Node& parent, std::string_view picture, const glm::vec2& size) {
  auto& view = AddPlace(parent, picture, size).Add<engine::PictureView>();
  view.SetPicture(picture);
  view.SetTakesHits(false);
  return view;
}

Node& AddTile(Node& parent, std::string_view word, const glm::vec4& color, const glm::vec2& size) {
  Node& tile = AddPlace(parent, word, size);
  tile.Add<engine::PictureView>().SetColor(color);
  // AddNote brings faded ink and an upper left alignment, so colour and alignment are set again
  // after it.
  auto& label = AddNote(tile, word);
  label.GetRectangle().Stretch(glm::vec4(4));
  label.SetColor(look::Parchment);
  label.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  return tile;
}

}  // namespace game::gallery
