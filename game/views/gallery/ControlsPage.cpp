/*
 * Builds a page with the controls of the interface in their different states, and then brings some
 * of them into use. BuildControls fills three columns with sheets. UseControls runs on the same
 * view afterwards and finds its controls by type and name, so the names given while building have
 * to match those it looks for. States that come from input are reached by calling the handlers
 * directly.
 */
#include <fmt/format.h>

#include "engine/interface/DropDown.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/ToggleGroup.h"
#include "engine/scene/Scene.h"
#include "game/views/gallery/Sheets.h"

namespace game::gallery {

using namespace look;
using engine::Node;

namespace {

engine::Button& addButton(Node& row, std::string_view caption, std::string_view icon = {}) {
  auto& button = AddButton(row, std::string(caption), {}, icon);
  AddCaption(button.GetNode()).SetText(caption);
  return button;
}

void addButtons(Node& column) {
  Node& sheet = AddSheet(column, "Buttons");
  Node& first = AddRow(sheet, "Row", 12);
  // Stands in for a real pointer. The handlers below get it without a later exit or release, so
  // the buttons stay in the state they show.
  engine::Pointer pointer;
  Emphasise(addButton(first, "Build", "ic_house"));
  addButton(first, "Pointed at").OnPointerEnter(pointer);
  AddIconButton(first, "Help", "ic_help");
  Node& second = AddRow(sheet, "Row", 12);
  addButton(second, "Pressed").OnPointerDown(pointer);
  addButton(second, "Selected").OnSelected();
  addButton(second, "Disabled").SetInteractable(false);

  Node& counting = AddRow(sheet, "Row", 16);
  auto& button = addButton(counting, "Count", "ic_plus");
  auto& count = AddWords(counting, "No clicks yet");
  // The counter lives in the listener itself and is raised before it is shown, so the first click
  // gives "Clicks: 1". The label is held by reference and has to live as long as the button
  // listens; both are in the same row.
  button.Listen(button.Clicked, [&count, clicks = 0]() mutable { count.SetText(fmt::format("Clicks: {}", ++clicks)); });
}

void addToggles(Node& column) {
  Node& sheet = AddSheet(column, "Toggles");
  AddToggle(sheet, "Music", "LKey_Settings_Music").SetOn(true);
  AddToggle(sheet, "Sounds", "LKey_Settings_Sounds");
  AddToggle(sheet, "Locked", "LKey_Settings_60FPS").SetInteractable(false);
}

void addSliders(Node& column) {
  Node& sheet = AddSheet(column, "Sliders");
  AddSlider(sheet, "Parts").SetValue(0.65f);
  auto& whole = AddSlider(sheet, "Whole numbers");
  whole.SetWholeNumbers(true);
  whole.SetRange(0, 10);
  // Set after the range, so that 3 meets the limits 0 and 10.
  whole.SetValue(3);
  auto& locked = AddSlider(sheet, "Locked");
  locked.SetValue(0.4f);
  locked.SetInteractable(false);
}

engine::TextField& addField(Node& sheet, std::string name, std::string_view text) {
  auto& field = AddTextField(sheet, std::move(name), "LKey_Core_Email");
  SetSize(field.GetNode(), -1, ControlHeight);
  field.SetText(text);
  return field;
}

void addFields(Node& column) {
  Node& sheet = AddSheet(column, "Text fields");
  addField(sheet, "Empty", "");
  addField(sheet, "Password", "carthago").SetContentType(engine::TextField::Content::Password);
  auto& letter = AddTextField(sheet, "Letter", "", true);
  SetSize(letter.GetNode(), -1, 110);
  letter.SetText("Several lines: a fleet leaves Ostia\nwith wine, and comes back with salt.");
  // UseControls looks for this name and selects the first eight characters, which are the word
  // "Selected".
  addField(sheet, "Edited", "Selected while it is edited");
  addField(sheet, "Locked", "Nobody can change it").SetInteractable(false);
}

void addDropDowns(Node& column) {
  Node& sheet = AddSheet(column, "Drop-downs, locked, closed and open");
  for (const char* name : {"Locked", "Closed", "Open"}) {
    auto& choice = AddDropDown(sheet, name);
    for (const char* good : {"Wine", "Cloth", "Tools", "Bricks", "Salt"}) choice.AddOption({good});
    choice.SetValue(2);
    // The comparison needs a string_view: two plain pointers would be compared by address and not
    // by text.
    choice.SetInteractable(name != std::string_view("Locked"));
  }
  // The open list needs space below its control. "Open" is therefore the last name in the loop.
  AddPlace(sheet, "Room for the list", {0, 370});
}

void addScrolledList(Node& column) {
  Node& sheet = AddSheet(column, "Scrolled list");
  Node& list = AddScrolledColumn(sheet, "List", 190);
  for (const char* city : {"Roma", "Ostia", "Neapolis", "Brundisium", "Ravenna", "Genua", "Massilia", "Carthago"}) {
    AddWords(list, fmt::format("<icon=ic_ship> {}", city));
  }
}

// Returns the first control of this type with this name. The type matters, since a toggle, a
// slider, a text field and a drop-down are all called "Locked".
template <typename Control>
Control& findNamed(const Node& view, std::string_view name) {
  for (auto* each : view.FindAllBelow<Control>()) {
    if (each->GetNode().Name == name) return *each;
  }
  throw std::invalid_argument(std::string(name));
}

}  // namespace

void BuildControls(Node& view) {
  Node& sheets = AddPage(view);
  Node& first = gallery::AddColumn(sheets);
  addButtons(first);
  addToggles(first);
  addSliders(first);
  Node& second = gallery::AddColumn(sheets);
  addFields(second);
  Node& third = gallery::AddColumn(sheets);
  addScrolledList(third);
  addDropDowns(third);
}

// Needs a view that BuildControls has filled; otherwise findNamed throws.
void UseControls(Node& view) {
  findNamed<engine::DropDown>(view, "Open").Open();
  auto& edited = findNamed<engine::TextField>(view, "Edited");
  // Named with its base class because the Select of the text field, which takes a range, hides
  // this one.
  edited.Control::Select();
  edited.BeginEdit();
  edited.Select(0, 8);
}

}  // namespace game::gallery
