#include "engine/interface/ElementGroup.h"
#include "game/windows/controls/folding/FoldableMenu.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/ControlSamples.h"
#include "kit/controls/folding/FoldableSection_core.h"

namespace game {

using engine::Node;

namespace {

constexpr float Width = 260;
constexpr float HeaderHeight = look::ControlHeight;
constexpr float EntryHeight = 52;
constexpr float Gap = 4;
constexpr const char* Entries[] = {"ic_ship", "ic_house", "ic_coin"};

/// Adds a box at the upper edge of its parent.
Node& addHanging(Node& parent, std::string name, float height) {
  auto& place = look::AddBox(parent, std::move(name), {Width, height});
  place.SetAnchors({0.5f, 1}, {0.5f, 1});
  place.SetPivot({0.5f, 1});
  place.SetAnchoredPosition({0, 0});
  return place.GetNode();
}

Node& addEntry(Node& parent, const char* icon) {
  Node& entry = addHanging(parent, icon, EntryHeight);
  entry.Add<engine::ElementGroup>();
  entry.Add<engine::PictureView>().SetPicture("field");
  look::AddPicture(entry, "Icon", icon).GetRectangle().SetSizeDelta(glm::vec2(EntryHeight - 12));
  return entry;
}

Node& addPlace(Node& view, std::string name, float x) {
  auto& place = look::AddBox(view, std::move(name), {Width, 400});
  place.SetAnchoredPosition({x, 0});
  return place.GetNode();
}

void buildMenu(Node& view) {
  Node& place = addPlace(view, "Menu", -Width);
  auto& menu = place.Add<FoldableMenu>();
  menu.Content = addHanging(place, "Content", 0);
  for (const char* icon : Entries) {
    auto& element = addEntry(*menu.Content, icon).Add<FoldableMenuElement>();
    element.AnimateCanvasAlpha = true;
    menu.ContentList.emplace_back(element);
  }
  menu.Header = addHanging(place, "Header", HeaderHeight);
  auto& button = menu.Header->Add<CustomInteractabilityButton_core>();
  look::FurnishButton(button, "LKey_Menu_Settings");
  menu.Button = button;
  menu.SetSpacing({.Top = HeaderHeight + Gap, .Between = Gap, .Bottom = 0});
}

void buildSection(Node& view) {
  Node& place = addPlace(view, "Section", Width);
  Node& header = addHanging(place, "Header", HeaderHeight);
  auto& trigger = header.Add<CustomInteractabilityButton_core>();
  look::FurnishButton(trigger, "LKey_Menu_Rulebook");
  Node& content = addHanging(place, "Content", 0);
  engine::Rectangle::Of(content).SetAnchoredPosition({0, -HeaderHeight - Gap});
  content.Add<FoldableLayoutElement_core>();
  auto& section = content.Add<FoldableSection_core>();
  section.TriggerButton = trigger;
  section.ElementSpacing = Gap;
  for (const char* icon : Entries) {
    section.Elements.emplace_back(addEntry(content, icon).Add<FoldableLayoutElement_core>());
  }
}

}  // namespace

void AddFoldingSamples(Samples& samples) {
  constexpr std::string_view Folding = "Widgets/Folding";
  samples.AddView(std::string(Folding), [](Node& view) {
    buildMenu(view);
    buildSection(view);
  });
  samples.Add(Folding, "Folded");
  samples.Add(Folding, "Open", [](Node& view) {
    view.FindBelow<FoldableMenu>()->Unfold();
    view.FindBelow<FoldableSection_core>(engine::Search::All)->ToggleFolding();
  });
}

}  // namespace game
