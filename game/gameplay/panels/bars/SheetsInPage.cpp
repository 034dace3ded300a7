#include "game/gameplay/panels/bars/SheetsInPage.h"

#include <glm/gtc/quaternion.hpp>

#include "game/gameplay/panels/PanelParts.h"
#include "game/windows/controls/scrolling/ScrollOnClick.h"
#include "game/windows/controls/scrolling/ScrollbarScrollingIndicatorsController_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/FadingEdges.h"

namespace game {

namespace {

constexpr float BarWidth = 8;
/// The distance of the scroll bar from the ends of the list.
constexpr float Inset = 3;
constexpr glm::vec2 ArrowSize{80, 32};
/// The height of the strip for the arrows, below a list that is too long for its place.
constexpr float StripHeight = 44;
/// The distance of the fades from the sides of the list, so that the frames of the sheets don't fade.
constexpr float FadeInset = 21;
/// The width of the strip for the scroll bar, beside a list that is too long for its place.
constexpr float GutterWidth = BarWidth + 4;

/// Makes the visible part of a long list smaller, so that the arrows and the scroll bar cover nothing of it, and the
/// list ends above the player's panel.
class SheetArrows : public ScrollbarScrollingIndicatorsController_core {
public:
  engine::Ref<engine::ScrollView> View;
  engine::Ref<engine::Node> Opening, Bar;

protected:
  void OnLateUpdate() override {
    const float strip = View->Content()->Height() > View->GetRectangle().Height() ? StripHeight : 0;
    if (shown != strip) {
      for (const auto& part : {Opening, Bar}) {
        auto& place = engine::Rectangle::Of(*part);
        place.SetOffsetMin(place.OffsetMin() + glm::vec2(0, strip - shown));
      }
      auto& opening = engine::Rectangle::Of(*Opening);
      opening.SetOffsetMax(opening.OffsetMax() - glm::vec2(strip > 0 ? GutterWidth : -GutterWidth, 0));
      shown = strip;
    }
    ScrollbarScrollingIndicatorsController_core::OnLateUpdate();
  }

private:
  float shown = 0;
};

/// Adds the button that scrolls towards an end of the list: 0 is the lower end, 1 the upper one.
engine::Node& addArrow(engine::Node& view, std::string name, float end) {
  auto& button = look::AddPicture(view, std::move(name), "button");
  button.SetKeepsAspect(false);
  auto& place = button.GetRectangle();
  const float side = end == 0 ? 0.66f : 0.34f;
  place.SetAnchors({side, 0}, {side, 0});
  place.SetSizeDelta(ArrowSize);
  place.SetAnchoredPosition({0, ArrowSize.y / 2});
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
  // This colour is visible on every board, and in the shadows of the sheets.
  track.Find<engine::PictureView>()->SetColor(look::Parchment);

  for (const auto& fade : view.FindChild("Viewport")->Find<look::FadingEdges>()->Fades) {
    fade->GetRectangle().SetSizeDelta({-2 * FadeInset, look::FadeDepth});
  }

  auto& arrows = view.Add<SheetArrows>();
  arrows.View = view.Find<engine::ScrollView>();
  arrows.Opening = view.FindChild("Viewport");
  arrows.Bar = track;
  arrows.Scrollbar = track.Find<engine::ScrollBar>();
  arrows.MinScrollbarSizeToShowIndicators = 0.999f;
  arrows.ScrollbarLeftIndicator = addArrow(view, "Down", 0);
  arrows.ScrollbarRightIndicator = addArrow(view, "Up", 1);
  return sheets;
}

}  // namespace game
