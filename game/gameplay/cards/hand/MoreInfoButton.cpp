#include "game/gameplay/cards/hand/MoreInfoButton.h"

#include "engine/interface/Button.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Size = 110;

}  // namespace

MoreInfoButton& AddMoreInfoButton(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Windows, "MoreInfo");
  auto& button = look::AddButton(area, "Button", "", "ic_info");
  auto& place = button.GetRectangle();
  place.SetSizeDelta({Size, Size});
  place.SetAnchors({1, 0}, {1, 0});
  place.SetAnchoredPosition({-Size / 2, Size / 2});
  auto& more = area.Add<MoreInfoButton>();
  area.SetActive(false);
  return more;
}

}  // namespace game
