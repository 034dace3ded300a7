/*
 * Builds the window in which the players of a local game are chosen. It creates the frame, the
 * container for the seats and the footer, but no seat: PlayersSetup receives four functions that
 * build a single seat, a free seat, a team and a free team. Each of these functions turns a bare
 * node into a complete slot and fills the references of its component. The references of the
 * window and of PlayersSetup must be complete before PlayersSelectionWindow::OnCreated listens to
 * them.
 */
#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/shell/newgame/PlayersGroupSlot.h"
#include "game/shell/newgame/PlayersSelectionWindow.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

/// The size of a seat, in units of the canvas. Three seats fit side by side on a tablet.
constexpr float SeatWidth = 360;
// The sum of what buildSeat stacks: padding 12, icon 76, gap 8, drop-down 64 and padding 12 make
// 172. Whoever changes one of these must change the sum too.
constexpr float SeatHeight = 172;
// Three seats in a row take 3 * 360 + 2 * 16 = 1112 units of the 1200 that the window is wide.
constexpr float Gap = 16;
constexpr float IconSize = 76;
constexpr float HeaderHeight = 52;
constexpr float RowHeight = 64;

/// Gives a seat the usual width, also in a row that isn't full.
void setSize(Node& node, float height) {
  look::SetSize(node, SeatWidth, height);
  // Without this, seats could grow to fill a row. The layout element is looked up after SetSize,
  // which has to come first.
  node.Find<engine::LayoutElement>()->SetFlexible(Horizontal, 0);
}

void buildSeat(Node& node, bool isSingle) {
  engine::Rectangle::Of(node);
  node.Add<engine::PictureView>().SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.07f));
  setSize(node, SeatHeight);
  look::MakeColumn(node, 8, {16, 16, 12, 12});
  auto& slot = node.Add<PlayerSlot>();

  Node& first = look::AddRow(node, "First", 12);
  auto& icon = look::AddIconButton(first, "Icon", "White");
  look::SetSize(icon.GetNode(), IconSize, IconSize);
  slot.IconButton = icon;
  slot.PlayerIconImage = icon.GetNode().FindChild("Icon")->Find<engine::PictureView>();
  auto& team = look::AddPicture(icon.GetNode(), "Team", "bg_player_frame_team_1");
  // The sign lies on the icon button, so clicks must go through it to the button. The layout
  // ignores it, and it hangs at the corner {1, 0}, 6 units inwards.
  team.SetTakesHits(false);
  team.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  team.GetRectangle().SetAnchors({1, 0}, {1, 0});
  team.GetRectangle().SetSizeDelta({34, 34});
  team.GetRectangle().SetAnchoredPosition({-6, 6});
  slot.ColorblindIconImage = team;

  auto& name = look::AddTextField(first, "Name", "LKey_Menu_EnterName");
  // The field takes the width that is left. In a single seat that is 360 - 32 - 76 - 64 - 2 * 12 =
  // 164 units; in a team, without the delete button, it is 360 - 32 - 76 - 12 = 240.
  look::SetSize(name.GetNode(), 0, RowHeight);
  look::Stretch(name.GetNode(), Horizontal);
  slot.PlayerNameInputField = name;
  if (isSingle) {
    auto& remove = look::AddIconButton(first, "Delete", "ic_delete");
    look::SetSize(remove.GetNode(), RowHeight, RowHeight);
    slot.DeleteButton = remove;
  }

  auto& type = look::AddDropDown(node, "Type", true);
  look::SetSize(type.GetNode(), -1, RowHeight);
  slot.PlayerTypeDropdown = type;
}

void buildEmptySlot(Node& node, float height, std::string_view key) {
  engine::Rectangle::Of(node);
  auto& button = node.Add<CustomInteractabilityButton_core>();
  // Must come before the two lookups below, which dereference the line group and the graphics
  // changer of the button.
  look::FurnishButton(button, key, "ic_player_add");
  node.Find<engine::HorizontalGroup>()->SetPadding({12, 12, 6, 10});
  // Lets the button grow only a little under the pointer. Otherwise it would cover its neighbours.
  node.Find<TolvarineCustomInteractabilityGraphicsChanger>()->BiggerSize = 1.02f;
  setSize(node, height);
}

/// Makes the node a column with the name of the team at the top. Returns the row of the name.
Node& addGroupHeader(Node& node, GroupSlot& slot) {
  setSize(node, -1);
  look::MakeColumn(node, 8);
  Node& header = look::AddRow(node, "Header", 8, {16, 16, 0, 0});
  look::SetSize(header, -1, HeaderHeight);
  auto& name = look::AddTitle(header, "Name");
  look::FitText(name);
  // A width of 0 with stretching lets the name fill the row, so that a button added to the
  // returned header ends up at its right edge.
  look::SetSize(name.GetNode(), 0, HeaderHeight);
  look::Stretch(name.GetNode(), Horizontal);
  slot.HeaderText = name;
  return header;
}

void buildGroup(Node& node) {
  engine::Rectangle::Of(node);
  auto& slot = node.Add<PlayersGroupSlot>();
  auto& remove = look::AddIconButton(addGroupHeader(node, slot), "Delete", "ic_delete");
  look::SetSize(remove.GetNode(), HeaderHeight, HeaderHeight);
  slot.DeleteButton = remove;
  const auto addSeat = [&](std::string name) {
    // The seats of a team get no delete button of their own. PlayersGroupSlot::DeleteButton serves
    // both.
    return node.AddChild(std::move(name), [](Node& seat) { buildSeat(seat, false); }).Find<PlayerSlot>();
  };
  slot.PlayerSlot1 = addSeat("First");
  slot.PlayerSlot2 = addSeat("Second");
}

void buildEmptyGroup(Node& node) {
  engine::Rectangle::Of(node);
  auto& slot = node.Add<EmptyGroupSlot>();
  addGroupHeader(node, slot);
  Node& add = node.AddChild("Add");
  // As high as two seats with the gap of 8 between them: 2 * 172 + 8 = 352. With the header, 52 +
  // 8 + 352 = 412, the same as a team that is taken, so both kinds line up in a row.
  buildEmptySlot(add, 2 * SeatHeight + 8, "LKey_Menu_AddTeam");
  slot.AddButton = add.Find<engine::Button>();
}

}  // namespace

MainMenuWindowTemplate_core& AddPlayersSelectionWindow(Node& menu) {
  MenuWindow frame(menu, "Players", "LKey_Menu_ChoosePlayers", NewGameWidth);
  frame.PlaceTitleForSize(NewGameWidth, NewGameHeight);
  auto& window = frame.Become<PlayersSelectionWindow>();
  Node& page = look::AddScrolledColumn(frame.Body, "Scroll", NewGameHeight);
  Node& seats = look::AddLayer(page, "Seats");
  auto& places = seats.Add<engine::FlowGroup>();
  places.SetSpacing(glm::vec2(Gap));
  // Leaves room for the selection frame of a seat in the first row.
  places.SetPadding({.Top = 8});
  auto& setup = frame.Root.Add<PlayersSetup>();
  setup.PlayersContainer = seats;
  // The flag gives a single seat its delete button.
  setup.PlayerSlotTemplate = [](Node& node) { buildSeat(node, true); };
  setup.EmptyPlayerSlotTemplate = [](Node& node) { buildEmptySlot(node, SeatHeight, "LKey_Menu_AddPlayer"); };
  setup.PlayerGroupSlotTemplate = buildGroup;
  setup.EmptyPlayerGroupSlotTemplate = buildEmptyGroup;
  window.PlayersSetup = setup;

  Node& footer = frame.AddFooter();
  // The footer reads from left to right: the chosen game, the warning, the confirm button.
  AddGameSetup(footer);
  auto& warning = look::AddText(footer, "Warning", "", look::SmallTextSize);
  warning.SetColor(look::Terracotta);
  look::FitText(warning);
  look::SetSize(warning.GetNode(), 300, look::ControlHeight);
  setup.WarningText = warning;
  // Also sets window.ConfirmButton, which the lines below need.
  window.ConfirmCaption = AddConfirm(footer, window);
  auto& held = look::AddPicture(window.ConfirmButton->GetNode(), "Held", "White");
  // The picture has to cover the whole button, whatever its proportions, so it doesn't keep its
  // aspect. It is translucent to leave the caption readable, and it lets presses through to the
  // button below.
  held.SetKeepsAspect(false);
  held.SetTakesHits(false);
  held.SetAlpha(0.35f);
  held.SetFill(engine::PictureView::Fill::FromLeft);
  held.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  held.GetRectangle().Stretch({6, 10, 6, 6});
  // HoldToPress sits on the node of the confirm button itself and gets the picture that fills from
  // the left.
  window.StartHold = window.ConfirmButton->GetNode().Add<HoldToPress>();
  window.StartHold->Picture = held;
  return window;
}

}  // namespace game
