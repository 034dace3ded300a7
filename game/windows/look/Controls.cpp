/*
 * Assembles the controls and containers of windows from nodes, pictures and layout components. The
 * functions mostly begin with a layer that fills the parent, add pictures as parts that let the
 * pointer through, and give the node a size for the column or row around it. Then they add the
 * component that reacts to input, and make it selectable for keyboard and gamepad. Some functions
 * find parts by the names that others gave them, so the names of nodes have to match across
 * functions and files.
 */
#include "game/windows/look/Controls.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollBar.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/SizeFitter.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/controls/fields/CustomInputField_core.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/controls/toggles/ToggleWithSelectionGlow.h"
#include "game/windows/input/ChangeDropdownOnGamepad.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/input/SelectableDropdown.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/input/SelectableSlider_core.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/FadingEdges.h"

namespace game::look {

using engine::Horizontal;
using engine::Node;
using engine::PictureView;
using engine::Rectangle;
using engine::Vertical;

namespace {

constexpr float CheckBoxSize = 40;
constexpr float KnobSize = 40;
constexpr float TrackHeight = 16;
constexpr float BarWidth = 10;
/// The distance between a column and its scroll bar, in units of the canvas. The frame of a selected control has room
/// there.
constexpr float BarGap = 9;
// Shows six entries and a part of the seventh, which hints at more: 380 less two margins of 12
// leaves 356, and 356 / 56 is about 6.4.
constexpr float ListHeight = 380;
constexpr float EntryHeight = 56;
constexpr float OptionPictureSize = 40;
/// How far contents are seen beyond the viewport, in units of the canvas, so that the frame of a selected control isn't
/// cut off.
constexpr engine::Edges Overhang{12, 12, 6, 6};
/// How far the shadow of a panel reaches beyond the panel, in units of the canvas.
constexpr float ShadowReach = 24;
// How far the glow of a toggle reaches beyond its row on the left and the right.
constexpr float RowGlowOverhang = 10;
constexpr float FrameWidth = 6;

/// Belongs to the content of a scroll view, and gives the view the height of the content, up to MostHeight.
class OpensWithContent : public engine::Element {
public:
  engine::Ref<engine::LayoutElement> Opening;
  float MostHeight = 0;

protected:
  // The content includes the overhang as padding, but the view doesn't, so it is taken off here.
  // With a MostHeight of 300, lines of 250 in all open the view to 250, and lines of 900 to 300.
  // Opening has to be set before the rectangle changes, which AddScrolledColumn does right after
  // adding the component.
  void OnRectangleChanged() override {
    const float height = std::min(GetRectangle().Height() - Overhang.Top - Overhang.Bottom, MostHeight);
    Opening->Set(Vertical, {.Min = 0, .Preferred = height});
  }
};

// Reuses the element that the node has, so that sizes and flexibility set by separate calls come
// together in one place.
engine::LayoutElement& layoutOf(Node& node) {
  auto* found = node.Find<engine::LayoutElement>();
  return found ? *found : node.Add<engine::LayoutElement>();
}

/// Adds a picture as a part of a control. It covers the area between the anchors, enlarged by `sizeDelta`.
PictureView& addPart(Node& parent, std::string name, std::string_view picture, const glm::vec2& anchorMin,
                     const glm::vec2& anchorMax, const glm::vec2& sizeDelta) {
  PictureView& part = AddPicture(parent, std::move(name), picture);
  part.SetKeepsAspect(false);
  // Leaves hits to the control itself, since the part lies in front of it.
  part.SetTakesHits(false);
  Rectangle& rectangle = part.GetRectangle();
  rectangle.SetAnchors(anchorMin, anchorMax);
  // Where both anchors are the same point, this is the size itself: the arrow of a drop-down gets
  // 26 by 26. Where they span the parent, zero means exactly as large as the parent.
  rectangle.SetSizeDelta(sizeDelta);
  rectangle.SetAnchoredPosition({0, 0});
  return part;
}

/// Adds a column at the upper edge of the parent that is as high as its children.
Node& addHangingColumn(Node& parent, float spacing, const engine::Edges& padding) {
  Node& column = AddColumn(parent, "Content", spacing, padding);
  Rectangle& rectangle = Rectangle::Of(column);
  rectangle.SetAnchors({0, 1}, {1, 1});
  // With the pivot at the upper edge, the column grows downwards when the fitter changes its
  // height.
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, 0});
  rectangle.SetAnchoredPosition({0, 0});
  column.Add<engine::SizeFitter>().Set(Vertical, engine::SizeFitter::Fit::Preferred);
  return column;
}

// Shared by scrolled pages and the lists of drop-downs. The places of the last two components
// matter: SelectableScroll looks for the view above its own node, and for ScrollRectEnsureVisible
// on the node of the view.
engine::ScrollView& scroll(Node& view, Node& viewport, Node& content) {
  auto& scrolling = view.Add<engine::ScrollView>();
  scrolling.SetViewport(viewport);
  scrolling.SetContent(content);
  scrolling.SetScrollsAlong(Horizontal, false);
  scrolling.Edges = engine::ScrollView::Movement::Clamped;
  scrolling.Sensitivity = 60;
  view.Add<ScrollRectEnsureVisible>();
  content.Add<SelectableScroll>();
  return scrolling;
}

void buildList(Node& list) {
  Rectangle& rectangle = Rectangle::Of(list);
  rectangle.SetAnchors({0, 0}, {1, 0});
  // The upper edge of the list hangs at the lower edge of the control, 4 units below it, so the
  // list reaches down to 384 units below the control.
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, ListHeight});
  rectangle.SetAnchoredPosition({0, -4});
  list.Add<PictureView>().SetPicture("panel");
  // SelectableDropdown finds the entries by the path "Dropdown List/Viewport/Content". If this
  // name or that of the column changed, the entries would no longer be connected for keyboard and
  // gamepad.
  Node& viewport = AddLayer(list, "Viewport", glm::vec4(12));
  viewport.Add<engine::RectangleMask>();
  scroll(list, viewport, addHangingColumn(viewport, 0, {}));
}

/// Adds the picture at the left side of an option.
PictureView& addOptionPicture(Node& parent) {
  auto& picture = addPart(parent, "Icon", "White", {0, 0.5f}, {0, 0.5f}, glm::vec2(OptionPictureSize));
  picture.SetKeepsAspect(true);
  // The picture reaches from 12 to 52 units from the left. The text beside it begins at 40 + 24 =
  // 64, which leaves a gap of 12.
  picture.GetRectangle().SetAnchoredPosition({12 + OptionPictureSize / 2, 0});
  return picture;
}

void buildEntry(Node& entry, bool hasPictures) {
  entry.Add<PictureView>().SetColor(Terracotta);
  SetSize(entry, -1, EntryHeight);
  auto& text = AddText(entry, "Text");
  text.GetRectangle().Stretch({hasPictures ? OptionPictureSize + 24 : 14, 2, 14, 2});
  FitText(text);
  if (hasPictures) addOptionPicture(entry);
  auto& toggle = entry.Add<engine::Toggle>();
  // Only the entry under the pointer has a colour. The others are transparent.
  toggle.SetColors({.Normal = {1, 1, 1, 0},
                    .Highlighted = {1, 1, 1, 0.25f},
                    .Pressed = {1, 1, 1, 0.5f},
                    .Selected = {1, 1, 1, 0.25f},
                    .Disabled = {1, 1, 1, 0}});
  entry.Add<PlaySoundOnClick>();
  // SelectableDropdown only connects entries that have this component, and recognises the chosen
  // one by the toggle on the same node.
  entry.Add<SelectableDropdownListElement>();
}

}  // namespace

// Negative margins let the layer reach beyond its parent, as the viewport of a scrolled page does.
Node& AddLayer(Node& parent, std::string name, const glm::vec4& margins) {
  Node& layer = parent.AddChild(std::move(name));
  Rectangle::Of(layer).Stretch(margins);
  return layer;
}

Node& AddColumn(Node& parent, std::string name, float spacing, const engine::Edges& padding) {
  Node& column = AddLayer(parent, std::move(name));
  MakeColumn(column, spacing, padding);
  return column;
}

Node& AddRow(Node& parent, std::string name, float spacing, const engine::Edges& padding) {
  Node& row = AddLayer(parent, std::move(name));
  auto& group = row.Add<engine::HorizontalGroup>();
  group.SetSpacing(spacing);
  group.SetPadding(padding);
  group.SetAlignment({0, 0.5f});
  return row;
}

Node& AddScrolledPage(Node& parent, std::string name) {
  Node& view = AddLayer(parent, std::move(name));
  // Also adds the layout element to the view, which AddScrolledColumn needs later.
  SetLargestSize(view, -1, LongestPage);
  // The viewport is larger than the view by the overhang, and the content gets the same overhang
  // as padding. The two cancel out, so the lines are still aligned with the view.
  Node& viewport = AddLayer(view, "Viewport", {-Overhang.Left, -Overhang.Bottom, -Overhang.Right, -Overhang.Top});
  // The negative padding widens the visible area, so that the shadows of panels aren't cut off at
  // the viewport.
  viewport.Add<engine::RectangleMask>().SetPadding({-ShadowReach, 0, -ShadowReach, 0});
  Node& content = addHangingColumn(viewport, 0, Overhang);
  // Lets the user scroll with the pointer between the lines, too. Below the last line, hits pass to whatever lies
  // behind.
  content.Add<engine::Graphic>();
  auto& scrolling = scroll(view, viewport, content);
  auto& edges = AddFadingEdges(viewport, scrolling, Vertical);
  // The viewport reaches to the frame of a narrow panel, which must not fade.
  for (const auto& fade : edges.Fades) fade->GetRectangle().SetSizeDelta({-Overhang.Left, FadeDepth});

  auto& track = addPart(view, "Bar", "scroll_bar", {1, 0}, {1, 1}, {BarWidth, 0});
  // With its pivot on the left, the bar lies outside the view, from 9 to 19 units beyond its right
  // edge.
  track.GetRectangle().SetPivot({0, 0.5f});
  track.GetRectangle().SetAnchoredPosition({BarGap, 0});
  track.SetColor(ColorExtender::ModifyAlpha(Ink, 0.12f));
  // Unlike other parts, the track has to react to the pointer, so this undoes what addPart has
  // set. The handle still lets hits through to the track.
  track.SetTakesHits(true);
  auto& handle = addPart(track.GetNode(), "Handle", "scroll_bar", {0, 0}, {1, 1}, {0, 0});
  handle.SetColor(ColorExtender::ModifyAlpha(Terracotta, 0.8f));
  auto& bar = track.GetNode().Add<engine::ScrollBar>();
  bar.SetTarget(handle);
  bar.SetGrowsTo(engine::Direction::Up);
  bar.SetHandle(handle.GetNode());
  scrolling.SetBar(Vertical, bar, true);
  return content;
}

Node& AddScrolledColumn(Node& parent, std::string name, float mostHeight) {
  Node& content = AddScrolledPage(parent, std::move(name));
  auto& height = content.Add<OpensWithContent>();
  // This element belongs to the view, not to the content. OpensWithContent replaces the height of
  // LongestPage in it by that of the content.
  height.Opening = content.FindAbove<engine::ScrollView>()->GetNode().Find<engine::LayoutElement>();
  height.MostHeight = mostHeight;
  return content;
}

// The least and the preferred size are the same, so the node doesn't shrink. The flexibility is
// kept, so Stretch can be called before or after.
void SetSize(Node& node, float width, float height) {
  auto& element = layoutOf(node);
  element.Set(Horizontal, {width, width, element.Get(Horizontal).Flexible});
  element.Set(Vertical, {height, height, element.Get(Vertical).Flexible});
}

// Replaces the needs on both axes as a whole, including the flexibility, so Stretch has to be
// called after this, not before. A width of 0 isn't negative: it asks for no width at all.
void SetLargestSize(Node& node, float width, float height) {
  auto& element = layoutOf(node);
  element.Set(Horizontal, width < 0 ? engine::Need{} : engine::Need{0, width, 0});
  element.Set(Vertical, height < 0 ? engine::Need{} : engine::Need{0, height, 0});
}

void Stretch(Node& node, engine::Axis axis) {
  layoutOf(node).SetFlexible(axis, 1);
}

// The present size becomes the largest one, so a size has to be set before this call. A text of
// size 30 can shrink to 18.
void FitText(engine::Label& label) {
  label.Restyle([](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleLeft;
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
}

void ShortenText(engine::Label& label) {
  label.Restyle([](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleLeft;
    style.Wraps = false;
    style.Overflow = engine::TextOverflow::Ellipsis;
  });
}

void Emphasise(engine::Button& button, bool emphasised) {
  const Node& node = button.GetNode();
  if (auto* picture = node.Find<PictureView>()) picture->SetPicture(emphasised ? "button_laurel" : "button");
  const Node* caption = node.FindChild("Caption");
  // A button without a caption only changes its picture.
  if (!caption) return;
  auto& label = *caption->Find<engine::Label>();
  const glm::vec4& color = emphasised ? Parchment : Ink;
  auto* look = node.Find<TolvarineCustomInteractabilityGraphicsChanger>();
  if (look) {
    look->Caption = label;
    look->CaptionColor = color;
    look->FlatCaptionColor = Ink;
  }
  // While the flat look is switched on, the caption stays in Ink even if the button is emphasised.
  // CaptionColor above keeps the colour for the normal look.
  label.SetColor(look && look->Flat->GetNode().IsSwitchedOn() ? Ink : color);
}

CustomInteractabilityButton_core& AddSizedButton(Node& parent, std::string name, std::string_view key, float width,
                                                 std::string_view icon) {
  auto& button = AddButton(parent, std::move(name), key, icon);
  SetSize(button.GetNode(), width, ControlHeight);
  return button;
}

CustomInteractabilityButton_core& AddMainButton(Node& parent, std::string name, std::string_view key, float width) {
  auto& button = AddSizedButton(parent, std::move(name), key, width);
  Emphasise(button);
  return button;
}

CustomInteractabilityButton_core& AddIconButton(Node& parent, std::string name, std::string_view icon) {
  auto& button = AddButton(parent, std::move(name), "", icon);
  button.GetNode().Find<engine::HorizontalGroup>()->SetPadding({4, 4, 2, 6});
  SetSize(button.GetNode(), ControlHeight, ControlHeight);
  return button;
}

TextWithIcon& AddNumberBadge(Node& parent) {
  constexpr float Size = 38;
  auto& badge = AddPicture(parent, "Badge", "circle");
  badge.SetColor(Parchment);
  badge.SetTakesHits(false);
  auto& ground = AddPicture(badge.GetNode(), "Ground", "circle");
  ground.SetColor(Ink);
  ground.SetTakesHits(false);
  // The dark circle leaves a rim of 2.5 units of the lighter one behind it.
  ground.GetRectangle().Stretch(glm::vec4(2.5f));
  // Keeps the badge at the corner: a column or row that is its parent would otherwise arrange it
  // like its other children.
  badge.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& place = badge.GetRectangle();
  place.SetAnchors({1, 1}, {1, 1});
  place.SetSizeDelta(glm::vec2(Size));
  // The centre lies 15 units inside the corner on both axes. As half the badge is 19 wide, it juts
  // out by 4.
  place.SetAnchoredPosition(glm::vec2(-Size / 2 + 4));
  auto& number = AddText(badge.GetNode(), "Number", "", SmallTextSize);
  number.GetRectangle().Stretch();
  number.SetColor(Parchment);
  number.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  return number;
}

PictureView& AddCheckBox(Node& row) {
  auto& box = AddPicture(row, "Box", "checkbox");
  SetSize(box.GetNode(), CheckBoxSize, CheckBoxSize);
  return box;
}

engine::Toggle& MakeToggle(Node& row, PictureView& box) {
  auto& toggle = row.Add<ToggleWithSelectionGlow>();
  toggle.SetTarget(box);
  toggle.SetCheckMark(addPart(box.GetNode(), "Mark", "check", {0, 0}, {1, 1}, {0, 0}));
  auto& glow = AddSurface(row, "Glow", {1, 1, 1, 0});
  glow.GetRectangle().Stretch({-RowGlowOverhang, 2, -RowGlowOverhang, 2});
  glow.SetTakesHits(false);
  // As the first child, the glow is drawn behind the text and the box.
  glow.GetNode().SetFirst();
  glow.GetNode().SetActive(false);
  toggle.Glow = glow;
  row.Add<PlaySoundOnClick>();
  // Has to come before the next lines, which fetch the node "Selection" that it adds.
  MakeSelectable(toggle);
  constexpr float Beside = -RowGlowOverhang - FrameWidth;
  // Puts the frame 6 units around the glow on each side: 10 + 6 = 16 beyond the row on the left
  // and the right, and 2 - 6 = -4, so 4 beyond it, above and below.
  Rectangle::Of(*row.FindChild("Selection")).Stretch({Beside, 2 - FrameWidth, Beside, 2 - FrameWidth});
  return toggle;
}

engine::Toggle& AddToggle(Node& parent, std::string name, std::string_view key) {
  Node& node = AddLayer(parent, std::move(name));
  // Takes hits on the whole row, also in the gap between the text and the box.
  node.Add<engine::Graphic>();
  SetSize(node, -1, ControlHeight);
  // Keeps a text of two lines apart from those of the neighbouring rows.
  Node& row = AddRow(node, "Row", 16, {.Top = 2, .Bottom = 2});
  auto& text = AddText(row, "Text", key);
  FitText(text);
  // The text asks for no width of its own and then gets all that the box leaves, so a long text is
  // made smaller instead of pushing the box out of the row.
  SetLargestSize(text.GetNode(), 0, ControlHeight);
  Stretch(text.GetNode(), Horizontal);
  // The toggle belongs to the outer node, because the glow and the frame become children of it.
  // Within the row, the horizontal group would arrange them beside the text.
  return MakeToggle(node, AddCheckBox(row));
}

engine::Button& AddInfoButton(engine::Toggle& toggle) {
  constexpr float Size = 48;
  Node& row = *toggle.GetNode().FindChild("Row");
  auto& info = AddIconButton(row, "Info", "ic_info");
  // Replaces the usual height that AddIconButton has set.
  SetSize(info.GetNode(), Size, Size);
  // Taking the index of the box moves the box back by one: Text, Box, Info becomes Text, Info,
  // Box.
  info.GetNode().SetIndex(row.FindChild("Box")->Index());
  // The button lies within the toggle, where directions don't find it by themselves.
  toggle.GetNode().Find<SelectableComponent>()->Connect(NavigationDirection::LEFT,
                                                        *info.GetNode().Find<SelectableComponent>());
  return info;
}

engine::Slider& AddSlider(Node& parent, std::string name) {
  Node& node = AddLayer(parent, std::move(name));
  // Takes hits on the whole area, since the track, the fill and the knob let them through.
  node.Add<engine::Graphic>();
  SetSize(node, 200, ControlHeight);
  addPart(node, "Track", "slider_track", {0, 0.5f}, {1, 0.5f}, {0, TrackHeight});
  // The area in which the slider moves the knob and stretches the fill.
  Node& way = AddLayer(node, "Way");
  Rectangle& room = Rectangle::Of(way);
  room.SetAnchors({0, 0.5f}, {1, 0.5f});
  // Narrower than the track by one knob, so that the knob doesn't jut out at the ends. In a slider
  // 200 wide, its centre moves from 20 to 180.
  room.SetSizeDelta({-KnobSize, KnobSize});
  // Adds 20 to the width that the slider sets, and reduces the height from 40 to 16. Moved left by
  // 10, the fill begins 20 before the way, which is where the track begins. At half the value of a
  // slider 200 wide, it reaches from 0 to 100.
  auto& fill = addPart(way, "Fill", "slider_fill", {0, 0}, {0, 1}, {KnobSize / 2, TrackHeight - KnobSize});
  // The fill reaches from the beginning of the track to the middle of the knob.
  fill.GetRectangle().SetAnchoredPosition({-KnobSize / 4, 0});
  auto& knob = addPart(way, "Knob", "slider_knob", {0, 0}, {0, 1}, {KnobSize, 0});
  auto& slider = node.Add<CustomInteractabilitySlider_core>();
  slider.SetTarget(knob);
  // Opaque, so that the track isn't seen through the knob.
  slider.SetColors({.Disabled = {0.65f, 0.62f, 0.58f, 1}});
  slider.SetFill(fill.GetNode());
  slider.SetHandle(knob.GetNode());
  // With this component, left and right change the value instead of moving the selection to a
  // neighbour.
  node.Add<SelectableSlider_core>().CanBeClicked = false;
  MakeSelectable(slider);
  return slider;
}

engine::TextField& AddTextField(Node& parent, std::string name, std::string_view placeholderKey, bool multiline) {
  auto& field = AddLayer(parent, std::move(name)).Add<CustomInputField_core>();
  FurnishTextField(field, placeholderKey);
  if (!multiline) return field;
  field.SetMultiline(true);
  // Both labels exist once FurnishTextField has run. They get the same style, so that the typed
  // text begins where the placeholder did.
  for (const char* text : {"Opening/Text", "Opening/Placeholder"}) {
    field.GetNode().FindChild(text)->Find<engine::Label>()->Restyle([](engine::TextStyle& style) {
      style.Alignment = engine::TextAlignment::UpperLeft;
      style.Wraps = true;
    });
  }
  return field;
}

engine::DropDown& AddDropDown(Node& parent, std::string name, bool hasPictures) {
  auto& field = AddPicture(parent, std::move(name), "field");
  field.SetKeepsAspect(false);
  Node& node = field.GetNode();
  SetSize(node, 260, ControlHeight);
  auto& caption = AddText(node, "Caption");
  FitText(caption);
  auto& arrow = addPart(node, "Arrow", "arrow", {1, 0.5f}, {1, 0.5f}, {26, 26});
  // The arrow takes the space from 19 to 45 units before the right edge.
  arrow.GetRectangle().SetAnchoredPosition({-32, 0});
  arrow.GetRectangle().SetLocalRotation(glm::angleAxis(glm::radians(-90.f), glm::vec3(0, 0, 1)));
  auto& look = node.Add<ChangeDropdownOnGamepad>();
  look.Arrow = arrow.GetNode();
  look.Label = caption;
  look.Adjusted = caption.GetNode();
  // The same places as in buildEntry if there are pictures, so that the caption is in line with
  // the options.
  const float left = hasPictures ? OptionPictureSize + 24 : 18;
  // These two layers stay empty and only mark places for the caption. The normal one ends 54 units
  // before the right edge, which keeps 9 units clear of the arrow. The wide one also covers the
  // place of the arrow.
  look.NormalPattern = AddLayer(node, "Place", {left, 4, 54, 4});
  look.GamepadPattern = AddLayer(node, "WidePlace", {left, 4, 18, 4});
  auto& dropDown = node.Add<SelectableDropdown>();
  if (hasPictures) {
    dropDown.SetCaption(caption, addOptionPicture(node));
  } else {
    dropDown.SetCaption(caption);
  }
  node.Add<DefaultCustomInteractabilityGraphicsChanger_core>();
  // The flag is captured by value, because entries are built after this function has returned.
  dropDown.SetBuilders(buildList, [hasPictures](Node& entry) { buildEntry(entry, hasPictures); });
  node.Add<PlaySoundOnClick>();
  auto& changer = node.Add<DropdownGamepadValueChanger>();
  changer.DropDown = dropDown;
  changer.Selectable = MakeSelectable(dropDown);
  // The signs for the two shoulder buttons sit at the upper left and the upper right corner.
  changer.GamepadIcons = {AddGamepadPicture(node, "XboxOne_LB", {0, 1}).GetNode(),
                          AddGamepadPicture(node, "XboxOne_RB", {1, 1}).GetNode()};
  return dropDown;
}

}  // namespace game::look
