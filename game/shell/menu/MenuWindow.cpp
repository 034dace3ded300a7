#include "game/shell/menu/MenuWindow.h"

#include <algorithm>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Margin = 10;
constexpr float ShareOfScreen = 0.88f;

class TallSheet : public engine::LayoutPart {
public:
  float LeastHeight = 0;

  engine::Need Measure(engine::Axis axis) override {
    if (axis == engine::Horizontal) return {};
    const float screen = engine::Rectangle::Of(*GetNode().Parent()).Height();
    return {0, std::max(LeastHeight, screen * ShareOfScreen), 0};
  }
  int LayoutPriority() const override { return 2; }
};

engine::Node& addSheet(engine::Node& root, float width, float height) {
  auto& middle = root.Add<engine::HorizontalGroup>();
  middle.SetAlignment({0.5f, 0.5f});
  middle.SetPadding({Margin, Margin, Margin, Margin});
  engine::Node& sheet = look::AddPanel(root, "Sheet").GetNode();
  look::MakeColumn(sheet, 12, {44, 44, 20, 24});
  look::SetLargestSize(sheet, width, height);
  return sheet;
}

}  // namespace

MenuWindow::MenuWindow(engine::Node& menu, std::string name, std::string_view titleKey, float width, float height)
    : Root(look::AddLayer(menu, std::move(name))), Body(addSheet(Root, width, height)) {
  engine::Node& header = look::AddRow(Body, "Header", 20);
  look::AddIconButton(header, "Back", "ic_back");
  auto& title = look::AddTitle(header, "Title", titleKey);
  look::FitText(title);
  look::SetSize(title.GetNode(), 0, look::ControlHeight);
  look::Stretch(title.GetNode(), engine::Horizontal);
}

void MenuWindow::GrowWithScreen(float leastHeight) {
  Body.Add<TallSheet>().LeastHeight = leastHeight;
}

void MenuWindow::PlaceTitleForSize(float width, float height) {
  engine::Node& place = look::AddColumn(Root, "Place");
  look::SetLargestSize(place, width, height);
  Body.SetParent(&place, false);
}

engine::Node& MenuWindow::AddFooter() {
  engine::Node& footer = look::AddRow(Body, "Footer", 20, {0, 0, 12, 0});
  look::Stretch(look::AddLayer(footer, "Room"), engine::Horizontal);
  footer.Add<engine::SameTextSize>();
  return footer;
}

void MenuWindow::finish(MainMenuWindowTemplate_core& window) {
  Root.Add<engine::ElementGroup>().SetAlpha(0);
  Root.Add<SelectableComponentContainer>();
  window.BackButton = Body.FindChild("Header/Back")->Find<CustomInteractabilityButton_core>();
  window.DefaultSelectableComponent = window.BackButton->GetNode().Find<SelectableComponent>();
  Root.SetActive(false);
}

}  // namespace game
