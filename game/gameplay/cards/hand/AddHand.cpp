#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/windows/look/Look.h"

namespace game {

void AddHand(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Hand, "Hand");
  auto& hand = area.Add<PlayersCardsPanel>();
  auto& row = look::AddBox(area, "Row", {0, 0});
  row.SetAnchors({0.5f, 0}, {0.5f, 0});
  row.SetAnchoredPosition({0, -CardSize.y / 2});
  hand.Row = row.GetNode();
  hand.Details = AddCardDetailsPanel(screen);
  hand.Options = AddChooseOptionPanel(screen);
}

}  // namespace game
