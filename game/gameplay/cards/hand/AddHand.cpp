#include "engine/interface/SameTextSize.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float SwitchSize = SwitchWidth - 8;

}  // namespace

void AddHand(engine::Node& screen) {
  engine::Node& area = AddScreenArea(screen, ScreenArea::Hand, "Hand");
  // The hand is drawn below the player's panel: the upper row of a large hand would cover the changes that are shown
  // beside the panel.
  if (const engine::Node* panel = screen.FindChild("PlayerPanel")) area.SetIndex(panel->Index());
  auto& hand = area.Add<PlayersCardsPanel>();
  auto& row = look::AddBox(area, "Row", {0, 0});
  row.GetNode().Add<engine::SameTextSize>();
  row.SetAnchors({0.5f, 0}, {0.5f, 0});
  row.SetAnchoredPosition({0, WaitingHeight - CardSize.y / 2});
  row.GetNode().Add<SelectableComponentContainer>();
  hand.Row = row.GetNode();
  auto& discarded = look::AddIconButton(area, "Played", "ic_playerspanel_cards");
  auto& place = discarded.GetRectangle();
  place.SetAnchors({0, 0}, {0, 0});
  place.SetSizeDelta(glm::vec2(SwitchSize));
  place.SetAnchoredPosition({SwitchSize / 2, SwitchSize / 2 + 8});
  discarded.GetNode().Add<TextTooltipTrigger>().SetLocalizationKey("LKey_Played");
  hand.DiscardedSwitch = discarded;
  discarded.GetNode().SetActive(false);
  hand.Details = AddCardDetailsPanel(screen);
  hand.Options = AddChooseOptionPanel(screen);
  hand.MoreInfo = AddMoreInfoButton(screen);
  hand.Flights = AddFlyingCards(screen);
  // Flying cards are drawn below the message "your turn", which may appear while the last card is still leaving.
  if (const engine::Node* call = screen.FindChild("YourTurn")) hand.Flights->GetNode().SetIndex(call->Index());
}

}  // namespace game
