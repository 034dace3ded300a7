#include "game/gameplay/panels/bars/SheetsInPage.h"

#include <glm/gtc/quaternion.hpp>

#include "game/gameplay/panels/PanelParts.h"
#include "game/windows/controls/scrolling/ScrollOnClick.h"
#include "game/windows/controls/scrolling/ScrollbarScrollingIndicatorsController_core.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float BarWidth = 8;
/// From the ends of the list.
constexpr float Inset = 3;
constexpr glm::vec2 ArrowSize{80, 32};
/// Names stand at the left.
constexpr float ArrowPlace = 0.75f;
/// The panel of the player begins right below the list.
constexpr float AbovePlayer = 12;

/// Lies on the end beyond which the list goes on: 0 is the lower one, 1 the upper one.
engine::Node& addArrow(engine::Node& view, std::string name, float end) {
  auto& button = look::AddPicture(view, std::move(name), "button");
  button.SetKeepsAspect(false);
  auto& place = button.GetRectangle();
  place.SetAnchors({ArrowPlace, end}, {ArrowPlace, end});
  place.SetSizeDelta(ArrowSize);
  if (end == 0) place.SetAnchoredPosition({0, AbovePlayer});
  auto& arrow = panels::AddLayer(button.GetNode(), "Arrow", "arrow", 2);
  arrow.GetRectangle().SetLocalRotation(glm::angleAxis(glm::radians(180 * end - 90), glm::vec3(0, 0, 1)));
  ScrollOnClick(button.GetNode(), *view.Find<engine::ScrollView>(), engine::Vertical, 2 * end - 1);
  look::MakeSelectable(*button.GetNode().Find<engine::Button>());
  button.GetNode().SetActive(false);
  return button.GetNode();
}

}  // namespace

engine::Node& AddSheetsInPage(engine::Node& page, std::string name) {
  engine::Node& sheets = look::AddScrolledPage(page, name);
  engine::Node& view = *page.FindChild(name);
  engine::Node& track = *view.FindChild("Bar");
  auto& bar = engine::Rectangle::Of(track);
  bar.SetPivot({1, 0.5f});
  bar.SetSizeDelta({BarWidth, -2 * Inset});
  bar.SetAnchoredPosition({0, 0});

  auto& arrows = view.Add<ScrollbarScrollingIndicatorsController_core>();
  arrows.Scrollbar = track.Find<engine::ScrollBar>();
  arrows.ScrollbarLeftIndicator = addArrow(view, "Down", 0);
  arrows.ScrollbarRightIndicator = addArrow(view, "Up", 1);
  return sheets;
}

}  // namespace game
