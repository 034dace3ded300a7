/*
 * Builds the nodes of a forum tile in two forms: a large one with a name in its header, and a
 * small one with only icons. `addTile` makes what both share: the size, the click, the hover
 * effect, the outline, the back and the frame of the face. The builders then fill an opening in
 * the face and hand the parts to the `ForumTileView`. The face starts hidden, so a new tile shows
 * its back. The small form leaves `Title` unset.
 */
#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "game/gameplay/cards/card/Dust.h"
#include "game/gameplay/forum/tiles/ForumTileTooltipTrigger.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/effects/HoverEffects.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Outline.h"

namespace game {

using engine::Node;
using engine::PictureView;

namespace {

constexpr float Border = 6;
/// The height of the name, which may have two lines.
constexpr float HeaderHeight = 42;
constexpr float PersonaSize = 30;
constexpr float OutlineWidth = 4;

// Adds a picture that ignores the pointer, so that clicks on any part of the tile reach the button
// at its root.
PictureView& addPicture(Node& parent, std::string name, std::string_view picture) {
  auto& view = look::AddPicture(parent, std::move(name), picture);
  view.SetTakesHits(false);
  return view;
}

/// Adds an icon to a corner of the tile.
PictureView& addCorner(Node& face, std::string name, std::string_view picture, const glm::vec2& corner, float size) {
  auto& icon = addPicture(face, std::move(name), picture);
  auto& place = icon.GetRectangle();
  place.SetAnchors(corner, corner);
  place.SetPivot(corner);
  place.SetSizeDelta(glm::vec2(size));
  // Moves the icon 2 units inwards from its corner: a coordinate of 0 gives 2, and 1 gives -2. The
  // corner {1, 0} thus gives {-2, 2}.
  place.SetAnchoredPosition(2.f - corner * 4.f);
  return icon;
}

/// Builds a tile without the contents of its face.
ForumTileView& addTile(Node& node, const glm::vec2& size) {
  engine::Rectangle::Of(node).SetSizeDelta(size);
  // Layout groups use this size, while the size delta above counts where a tile is placed freely,
  // as in its flight across the screen.
  look::SetSize(node, size.x, size.y);
  // The pictures take no hits, so the button needs a graphic on its own node to be clicked.
  node.Add<engine::Graphic>();
  auto& tile = node.Add<ForumTileView>();
  // Holds everything visible. Hovering enlarges only this layer by 5 percent, so the node that the
  // layout places keeps its size and the neighbours don't move.
  Node& whole = look::AddLayer(node, "Whole");

  auto& chosen = look::AddOutline(whole, OutlineWidth);
  chosen.GetNode().SetActive(false);
  tile.Chosen = chosen;

  auto& back = addPicture(whole, "Back", "tile_back");
  back.SetKeepsAspect(false);
  back.GetRectangle().Stretch();
  tile.Back = back;

  Node& face = look::AddLayer(whole, "Face");
  tile.Face = face;
  auto& frame = addPicture(face, "Frame", "card_frame");
  frame.SetKeepsAspect(false);
  frame.GetRectangle().Stretch();
  face.SetActive(false);

  auto& button = node.Add<engine::Button>();
  button.SetTransition(engine::Control::Transition::None);
  // Passes the click on with the tile itself, so that listeners need to know neither the button
  // nor how the tile is built.
  tile.Listen(button.Clicked, [&tile] { tile.OnForumTileClicked(tile); });
  node.Add<PlaySoundOnClick>();
  tile.Selectable = look::MakeSelectable(button);
  // The gamepad's button icon is at the top, since a description may follow below the tile.
  tile.Selectable->SignCorner = {1, 1};
  auto& hover = node.Add<ChangeScaleOnHover>();
  hover.Scaled = whole;
  hover.NormalSize = 1;
  hover.BiggerSize = 1.05f;
  tile.Tooltip = node.Add<ForumTileTooltipTrigger>();
  return tile;
}

// Adds the area inside the frame. It is added after the frame and would cover it, so it stays 6
// units away from each edge. The mask cuts off whatever sticks out.
Node& addOpening(ForumTileView& tile) {
  Node& opening = look::AddLayer(*tile.Face, "Opening", glm::vec4(Border));
  opening.Add<engine::RectangleMask>();
  return opening;
}

void buildTile(Node& node) {
  auto& tile = addTile(node, ForumTileSize);
  Node& opening = addOpening(tile);
  auto& figure = addPicture(opening, "Figure", "tile_back");
  // The figure is a square as wide as the opening: the width of the tile less 6 on either side. It
  // stands on the lower edge.
  const float width = ForumTileSize.x - 2 * Border;
  figure.GetRectangle().SetAnchors({0.5f, 0}, {0.5f, 0});
  figure.GetRectangle().SetPivot({0.5f, 0});
  figure.GetRectangle().SetSizeDelta(glm::vec2(width));
  figure.GetRectangle().SetAnchoredPosition({0, 0});
  tile.Illustration = figure;
  tile.Dust = AddDust(opening);
  tile.Effect = addCorner(opening, "Effect", "ic_forumtiles", {0, 0}, 64);

  // The header comes after the figure and the dust, so it covers them where they reach up to it.
  auto& ground = look::AddSurface(opening, "Header", look::Parchment);
  ground.SetTakesHits(false);
  ground.GetRectangle().SetAnchors({0, 1}, {1, 1});
  ground.GetRectangle().SetPivot({0.5f, 1});
  // The anchors span the upper edge, so a width of 0 means the full width of the opening. The
  // pivot at the top lets the 42 units hang down.
  ground.GetRectangle().SetSizeDelta({0, HeaderHeight});
  ground.GetRectangle().SetAnchoredPosition({0, 0});
  Node& row = look::AddRow(ground.GetNode(), "Row", 4, {5, 5, 0, 0});
  auto& icon = addPicture(row, "Persona", "ic_personality_architect");
  look::SetSize(icon.GetNode(), PersonaSize, PersonaSize);
  tile.PersonaIcon = icon;
  auto& title = look::AddText(row, "Name", "", 19);
  title.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.LineSpacing = 0.85f;
  });
  look::FitText(title);
  // The name asks for no width of its own and is stretched, so it gets what the icon, 30 wide,
  // leaves in the row. A long name can't push the icon out.
  look::SetSize(title.GetNode(), 0, HeaderHeight);
  look::Stretch(title.GetNode(), engine::Horizontal);
  tile.Title = title.GetNode().Add<Localize>();
}

// There is no room for a name here, so the effect and the person are icons in the two lower
// corners.
void buildSmallTile(Node& node) {
  auto& tile = addTile(node, glm::vec2(SmallForumTileSize));
  tile.Tooltip->TooltipPinnedPivot = TooltipTriggerBase::Pivot::Left;
  Node& opening = addOpening(tile);
  auto& figure = addPicture(opening, "Figure", "tile_back");
  // The picture is moved up, which crops the sky, so that the person's face is above the icons.
  figure.GetRectangle().SetAnchors({0.5f, 1}, {0.5f, 1});
  figure.GetRectangle().SetPivot({0.5f, 1});
  figure.GetRectangle().SetSizeDelta(glm::vec2(SmallForumTileSize * 0.95f));
  // The upper edge of the figure is 6 units above the opening, where the mask cuts it off.
  figure.GetRectangle().SetAnchoredPosition({0, 6});
  tile.Illustration = figure;
  tile.Dust = AddDust(opening);
  tile.Effect = addCorner(opening, "Effect", "ic_forumtiles", {0, 0}, 32);
  tile.PersonaIcon = addCorner(opening, "Persona", "ic_personality_architect", {1, 0}, 26);
}

}  // namespace

ForumTileView& AddForumTile(Node& parent, std::string name) {
  // `AddChild` gives back the node, so the view is looked up from there. The builder has added one
  // by then, which is why the result can be dereferenced.
  return *parent.AddChild(std::move(name), buildTile).FindBelow<ForumTileView>(engine::Search::All);
}

ForumTileView& AddSmallForumTile(Node& parent, std::string name) {
  return *parent.AddChild(std::move(name), buildSmallTile).FindBelow<ForumTileView>(engine::Search::All);
}

}  // namespace game
