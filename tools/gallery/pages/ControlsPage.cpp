/*
 * Builds the page of controls, from buttons to drop-downs, in three columns of sheets. The more
 * complex controls are put together from nodes, pictures and layout groups; the control itself is
 * then added and told which of these parts are its target, handle, label or content. States that a
 * user would cause are brought about by code: pointer handlers are called directly, and routines
 * wait a frame or two before they open, scroll or select something.
 */
#include <fmt/format.h>

#include "engine/graphics/Pictures.h"
#include "engine/interface/AccordionSection.h"
#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollBar.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/SizeFitter.h"
#include "engine/interface/Slider.h"
#include "engine/interface/TextField.h"
#include "engine/interface/ToggleGroup.h"
#include "engine/scene/Scene.h"
#include "tools/gallery/pages/Kit.h"
#include "tools/gallery/pages/Pages.h"

using namespace engine;

namespace gallery {

namespace {

void addButtons(Node& column) {
  Node& sheet = AddSheet(column, "Buttons");
  Node& first = AddRow(sheet).GetNode();
  AddButton(first, "Build", "ic_house");
  // A default pointer stands for the user's. The handlers are called by hand and no leaving or
  // release follows here, so the buttons remain in those states for show.
  Pointer pointer;
  AddButton(first, "Pointed at").OnPointerEnter(pointer);
  Node& second = AddRow(sheet).GetNode();
  AddButton(second, "Pressed").OnPointerDown(pointer);
  AddButton(second, "Selected").OnSelected();
  AddButton(second, "Disabled").SetInteractable(false);

  Node& counting = AddRow(sheet).GetNode();
  Button& button = AddButton(counting, "Count", "ic_plus");
  Label& count = AddText(counting, "No clicks yet");
  // The count lives in the listener itself, hence the mutable lambda. The label is held by
  // reference, which works because it and the button are children of the same row and go together.
  button.Listen(button.Clicked, [&count, clicks = 0]() mutable { count.SetText(fmt::format("Clicks: {}", ++clicks)); });
}

/// Lies within another picture, with that distance from its edges.
PictureView& addInset(PictureView& around, std::string_view picture, float inset, const glm::vec4& color) {
  auto& view = around.GetNode().AddChild(std::string(picture)).Add<PictureView>();
  view.GetRectangle().Stretch(glm::vec4(inset));
  view.SetPicture(picture);
  view.SetColor(color);
  view.SetTakesHits(false);
  return view;
}

Toggle& addToggle(Node& parent, std::string_view caption, bool isRound = false) {
  Node& row = AddRow(parent, 12).GetNode();
  // Draws no picture but takes the pointer for the whole row. The pictures and the text inside let
  // it pass, so a click on the caption also reaches the toggle.
  row.Add<Graphic>();
  auto& frame = AddPicture(row, isRound ? "circle" : "checkbox", {36, 36});
  if (isRound) {
    frame.SetColor(Ink);
    addInset(frame, "circle", 2, Gold);
    addInset(frame, "circle", 6, Light);
  }
  // A round toggle is made of nested circles, from the outside in: the insets 2, 6 and 10 in a
  // frame of 36 leave widths of 32, 24 and 16. The innermost is the check mark; a square toggle
  // has a tick over its whole frame.
  auto& check = isRound ? addInset(frame, "circle", 10, Terracotta) : addInset(frame, "check", 0, glm::vec4(1));
  AddText(row, caption);
  auto& toggle = row.Add<Toggle>();
  toggle.SetTarget(frame);
  toggle.SetCheckMark(check);
  return toggle;
}

void addToggles(Node& column) {
  Node& sheet = AddSheet(column, "Toggles, alone and in a group");
  Node& columns = AddRow(sheet, 30).GetNode();
  Node& alone = AddColumnOf(columns).GetNode();
  ShareRoom(alone);
  addToggle(alone, "Music").SetOn(true);
  addToggle(alone, "Sounds");
  Toggle& locked = addToggle(alone, "Locked");
  locked.SetOn(true);
  locked.SetInteractable(false);

  Node& together = AddColumnOf(columns).GetNode();
  ShareRoom(together);
  auto& group = together.Add<ToggleGroup>();
  for (const std::string_view name : {"Roma", "Ostia", "Neapolis"}) {
    addToggle(together, name, true).SetGroup(group);
  }
  // The second member, so the group has to be filled before this.
  group.Members()[1]->SetOn(true);
}

Slider& addSlider(Node& parent, float min, float max, bool wholeNumbers) {
  Node& row = AddRow(parent).GetNode();
  Node& node = row.AddChild("Slider");
  FixSize(node, {0, 44});
  ShareRoom(node);
  node.Add<Graphic>();
  auto& track = node.AddChild("Track").Add<PictureView>();
  track.SetPicture("slider_track");
  // Anchored to both sides at half the height, so the track is as wide as the node, and the size
  // below adds only its thickness of 16.
  track.GetRectangle().SetAnchors({0, 0.5f}, {1, 0.5f});
  track.GetRectangle().SetSizeDelta({0, 16});
  Node& way = node.AddChild("Way");
  // The knob is 44 wide, so the way it travels stops 20 short of either end of the track to leave
  // room for about half of it.
  Rectangle::Of(way).Stretch({20, 0, 20, 0});
  auto& fill = way.AddChild("Fill").Add<PictureView>();
  fill.SetPicture("slider_fill");
  auto& knob = way.AddChild("Knob").Add<PictureView>();
  knob.SetPicture("slider_knob");
  knob.GetRectangle().SetSizeDelta({44, 0});

  auto& slider = node.Add<Slider>();
  slider.SetTarget(knob);
  slider.SetHandle(knob.GetNode());
  slider.SetFill(fill.GetNode());
  // Relative to the way, which is 44 high: 44 less 28 leaves 16, the thickness of the track.
  fill.GetRectangle().SetSizeDelta({30, -28});
  slider.SetWholeNumbers(wholeNumbers);
  slider.SetRange(min, max);

  Label& number = AddText(row, "");
  FixSize(number.GetNode(), {64, 0});
  // Captures the flag by value and the label by reference, since the listener outlives this call.
  const auto show = [&number, wholeNumbers](float value) {
    number.SetText(wholeNumbers ? fmt::format("{:.0f}", value) : fmt::format("{:.2f}", value));
  };
  slider.Listen(slider.Changed, show);
  // The listener hears only of later changes, so the first value is written by hand. Values that
  // callers set afterwards arrive through Changed: 0.65 is shown as "0.65", and 3 on a slider of
  // whole numbers as "3".
  show(slider.Value());
  return slider;
}

void addSliders(Node& column) {
  Node& sheet = AddSheet(column, "Sliders");
  addSlider(sheet, 0, 1, false).SetValue(0.65f);
  addSlider(sheet, 0, 10, true).SetValue(3);
}

// A field higher than a usual control becomes one of several lines: its text wraps and starts at
// the top left, while a field of the default height keeps a single line at mid-height.
TextField& addField(Node& parent, std::string_view placeholder, float height = ControlHeight) {
  Node& node = parent.AddChild("Field");
  FixSize(node, {0, height});
  node.Add<PictureView>().SetPicture("field");
  Node& opening = node.AddChild("Opening");
  Rectangle::Of(opening).Stretch({16, 8, 16, 8});
  opening.Add<RectangleMask>();
  const bool isHigh = height > ControlHeight;
  // Makes both the placeholder and the text. They fill the same opening, one over the other, and
  // the mask cuts off what does not fit.
  const auto add = [&](std::string_view text, const glm::vec4& color) -> Label& {
    Label& label = AddText(opening, text);
    label.GetRectangle().Stretch();
    label.SetColor(color);
    label.Restyle([&](TextStyle& style) {
      style.Alignment = isHigh ? TextAlignment::UpperLeft : TextAlignment::MiddleLeft;
      style.Wraps = isHigh;
    });
    return label;
  };
  auto& field = node.Add<TextField>();
  field.SetPlaceholder(add(placeholder, {glm::vec3(FadedInk), 0.75f}));
  field.SetLabel(add("", Ink));
  field.SetMultiline(isHigh);
  return field;
}

void addFields(Node& column) {
  Node& sheet = AddSheet(column, "Text fields");
  addField(sheet, "Name of your trading house");
  TextField& password = addField(sheet, "Password");
  password.SetContentType(TextField::Content::Password);
  password.SetText("carthago");
  addField(sheet, "", 100).SetText("Several lines: a fleet leaves Ostia\nwith wine, and comes back with salt.");
  TextField& edited = addField(sheet, "");
  edited.SetText("Selected while it is edited");
  // The list of the drop-down takes the selection when it opens.
  edited.StartRoutine(Later(Frames(2), [&edited] {
    // Needs the name of the base, because TextField has a Select of its own that takes a range.
    // That one is used below: 0 to 8 covers the word "Selected". The two frames of waiting put
    // this after the drop-down, which opens after one.
    edited.Control::Select();
    edited.BeginEdit();
    edited.Select(0, 8);
  }));
}

// Hangs the list below the control: it is anchored to the lower edge, its pivot is its own upper
// edge, and it starts 4 units further down. It is as wide as the control and 260 high, and scrolls
// when the entries need more.
void buildList(Node& list) {
  Rectangle& place = Rectangle::Of(list);
  place.SetAnchors({0, 0}, {1, 0});
  place.SetPivot({0.5f, 1});
  place.SetSizeDelta({0, 260});
  place.SetAnchoredPosition({0, -4});
  list.Add<PictureView>().SetPicture("panel");
  Node& opening = list.AddChild("Viewport");
  Rectangle::Of(opening).Stretch(glm::vec4(12));
  opening.Add<Graphic>();
  opening.Add<RectangleMask>();
  Node& content = opening.AddChild("Content");
  Rectangle& rectangle = Rectangle::Of(content);
  // Held at the top of the viewport, so the content extends downwards when the fitter gives it the
  // height of its entries.
  rectangle.SetAnchors({0, 1}, {1, 1});
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, 0});
  content.Add<VerticalGroup>().SetSpreads(Horizontal, true);
  content.Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
  auto& scroll = opening.Add<ScrollView>();
  scroll.SetScrollsAlong(Horizontal, false);
  scroll.SetContent(content);
}

void buildEntry(Node& entry) {
  auto& row = entry.Add<HorizontalGroup>();
  row.SetPadding({.Left = 12, .Right = 12, .Top = 5, .Bottom = 5});
  row.SetSpacing(12);
  row.SetAlignment({0, 0.5f});
  auto& surface = entry.Add<PictureView>();
  surface.SetColor(Gold);
  AddPicture(entry, "ic_coin", {36, 36}).GetNode().Name = "Icon";
  AddText(entry, "");
  auto& toggle = entry.Add<Toggle>();
  // The colours differ only in alpha: the gold surface is invisible at rest and shows more
  // strongly when the entry is pointed at, selected or pressed.
  toggle.SetColors({.Normal = {1, 1, 1, 0},
                    .Highlighted = {1, 1, 1, 0.35f},
                    .Pressed = {1, 1, 1, 0.7f},
                    .Selected = {1, 1, 1, 0.5f}});
}

DropDown& addDropDown(Node& sheet) {
  Node& node = sheet.AddChild("Drop-down");
  FixSize(node, {0, ControlHeight});
  node.Add<PictureView>().SetPicture("button");
  auto& line = node.Add<HorizontalGroup>();
  line.SetPadding({.Left = 20, .Right = 16, .Top = 4, .Bottom = 9});
  line.SetSpacing(12);
  line.SetAlignment({0, 0.5f});
  auto& icon = AddPicture(node, "ic_coin", {36, 36});
  Label& caption = AddText(node, "");
  ShareRoom(caption.GetNode());
  auto& arrow = AddPicture(node, "arrow", {28, 28});
  arrow.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(-90.f), glm::vec3(0, 0, 1)));

  auto& control = node.Add<DropDown>();
  // The functions are handed over, not called here; the control uses them to build its list and
  // the entries.
  control.SetBuilders(buildList, buildEntry);
  control.SetCaption(caption, icon);
  auto& pictures = node.GetScene().Service<Pictures>();
  for (const auto& [name, picture] : {std::pair("Wine", "ic_good_wine"), std::pair("Cloth", "ic_good_cloth"),
                                      std::pair("Tools", "ic_good_tool"), std::pair("Bricks", "ic_good_brick")}) {
    // The option gets a pointer to the picture, so the picture has to live as long as the option
    // is used.
    control.AddOption({name, &pictures.Find(picture)});
  }
  return control;
}

void addDropDowns(Node& column) {
  Node& sheet = AddSheet(column, "Drop-downs, closed and open");
  addDropDown(sheet).SetValue(2);
  DropDown& open = addDropDown(sheet);
  // Keeps the open list within the sheet. The list needs 4 + 260 = 264 units below the control;
  // the spacing of 14, this box of 230 and the sheet's lower padding of 28 give 272.
  AddBox(sheet, "Room for the list", {0, 230});
  open.StartRoutine(Later(Frames(1), [&open] { open.Open(); }));
}

void addScrolledList(Node& column) {
  Node& sheet = AddSheet(column, "Scroll view");
  Node& opening = sheet.AddChild("Opening");
  FixSize(opening, {0, 190});
  opening.Add<PictureView>().SetColor({glm::vec3(Gold), 0.18f});
  opening.Add<RectangleMask>();
  Node& content = opening.AddChild("Content");
  Rectangle& rectangle = Rectangle::Of(content);
  rectangle.SetAnchors({0, 1}, {1, 1});
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, 0});
  auto& lines = content.Add<VerticalGroup>();
  lines.SetSpreads(Horizontal, true);
  // The right side is wider because the scroll bar, 14 units wide, lies over the content and takes
  // no room in the layout.
  lines.SetPadding({.Left = 16, .Right = 32, .Top = 10, .Bottom = 10});
  lines.SetSpacing(8);
  content.Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
  for (const std::string_view city : {"Roma", "Ostia", "Neapolis", "Brundisium", "Ravenna", "Genua", "Massilia",
                                      "Carthago", "Syracusae", "Athenae"}) {
    AddText(content, fmt::format("<icon=ic_ship> {}", city));
  }
  auto& scroll = opening.Add<ScrollView>();
  scroll.SetScrollsAlong(Horizontal, false);
  scroll.Sensitivity = 40;
  scroll.SetContent(content);
  scroll.SetBar(Vertical, AddScrollBar(opening));
  // The position is a share of the way that can be scrolled, which depends on the height that the
  // layout gives the content, hence the wait of a frame.
  scroll.StartRoutine(Later(Frames(1), [&scroll] { scroll.SetNormalizedPosition(Vertical, 0.7f); }));
}

void addAccordion(Node& column) {
  constexpr std::pair<std::string_view, std::string_view> Sections[] = {
      {"Mercator", "Sells the goods of all cities where you have a house."},
      {"Architectus", "Builds houses along the roads and sea routes that your colonists travel."},
      {"Praefectus", "Collects the bonus of a province."}};
  constexpr float HeadHeight = 46;
  Node& sheet = AddSheet(column, "Accordion");
  auto& group = sheet.Add<ToggleGroup>();
  // Lets the open section be closed without another one opening.
  group.AllowsNone = true;
  for (const auto& [title, text] : Sections) {
    Node& section = sheet.AddChild(std::string(title));
    // Cuts off the body when the section is lower than its parts.
    section.Add<RectangleMask>();
    // The column is called "Column" at first. It has to be renamed before FindChild looks for it
    // below.
    AddColumnOf(section, 0).GetNode().Name = "Parts";
    section.Add<VerticalGroup>().SetSpreads(Horizontal, true);
    Node& parts = *section.FindChild("Parts");
    Node& head = AddTile(parts, title, glm::vec4(1), {0, HeadHeight});
    head.Find<PictureView>()->SetPicture("button_terracotta");
    Node& body = AddColumnOf(parts).GetNode();
    body.Find<VerticalGroup>()->SetPadding({.Left = 12, .Right = 12, .Top = 10, .Bottom = 6});
    AddText(body, text);
    auto& control = section.Add<AccordionSection>();
    // The same height as that of the tile above, so that exactly the head remains of a closed
    // section.
    control.SetHeadHeight(HeadHeight);
    control.SetTarget(*head.Find<PictureView>());
    control.SetGroup(group);
  }
  // Opens the second section, Architectus, once all of them have joined the group.
  group.Members()[1]->SetOn(true);
}

}  // namespace

// The second node, the world behind the sheets, is not needed on this page.
void BuildControls(Node& sheets, Node&) {
  Node& first = AddColumn(sheets);
  addButtons(first);
  addToggles(first);
  addSliders(first);
  Node& second = AddColumn(sheets);
  addFields(second);
  addAccordion(second);
  Node& third = AddColumn(sheets);
  addScrolledList(third);
  addDropDowns(third);
}

}  // namespace gallery
