#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/online/menus/room/OnlineRoomWindow.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

/// The width of the window. It leaves room for three seats beside the list of friends.
constexpr float Width = 1482;
constexpr float PeopleWidth = 280;
constexpr float RoomNameHeight = 46;
constexpr float RulesHeight = 30;
/// The gap between the parts. It also has room for the scroll bar of the seats.
constexpr float Gap = 34;

/// Adds the description of the room to the window's header, in place of a title.
MultiplayerRoomSlotView& addRoom(Node& header) {
  header.FindChild("Title")->SetActive(false);
  Node& row = look::AddRow(header, "Room", 16);
  look::SetSize(row, 0, -1);
  look::Stretch(row, Horizontal);
  auto& room = AddRoomSlotView(row);
  room.RoomName->SetColor(look::Terracotta);
  room.RoomName->Restyle([](engine::TextStyle& style) {
    style.Font = "Heading";
    style.Bold = false;
    style.Size = style.LargestSize = look::TitleSize;
  });
  look::SetSize(room.RoomName->GetNode(), 0, RoomNameHeight);
  room.ModulesText->Restyle([](engine::TextStyle& style) { style.Size = look::SmallTextSize; });
  look::FitText(*room.ModulesText);
  look::SetSize(room.ModulesText->GetNode(), 0, RulesHeight);
  look::Stretch(room.ModulesText->GetNode(), Horizontal);
  look::SetSize(*room.RoomName->GetNode().Parent(), -1, RoomNameHeight);
  return room;
}

engine::PictureView& addProgress(Node& button) {
  auto& picture = look::AddPicture(button, "Progress", "button_terracotta");
  picture.SetTakesHits(false);
  picture.SetKeepsAspect(false);
  picture.SetFill(engine::PictureView::Fill::FromLeft);
  picture.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  picture.GetRectangle().Stretch();
  picture.GetNode().SetFirst();
  return picture;
}

}  // namespace

OnlineRoomWindow& AddOnlineRoomWindow(Node& menu) {
  MenuWindow frame(menu, "OnlineRoom", "LKey_Menu_Online", Width);
  frame.GrowWithScreen(NewGameHeight);
  auto& window = frame.Become<OnlineRoomWindow>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Online Game Category";
  window.MultiplayerGameInfoSlot = addRoom(*frame.Body.FindChild("Header"));
  AddHelp(frame, window);

  Node& middle = look::AddRow(frame.Body, "Middle", Gap);
  look::Stretch(middle, engine::Vertical);
  middle.Find<engine::HorizontalGroup>()->SetSpreads(engine::Vertical, true);
  Node& left = look::AddColumn(middle, "Left", 12);
  look::Stretch(left, Horizontal);
  Node& seats = look::AddScrolledColumn(left, "Seats", NewGameHeight);
  window.Map = AddWholeMap(left);
  const auto& game = *window.MultiplayerGameInfoSlot;
  window.Map->Substitutes = {game.MapImage->GetNode(), game.ModulesText->GetNode()};
  window.OnlineRoomPlayerSlots = AddPlayerSlots(seats);
  window.OnlineRoomTeamPlayerSlots = AddTeamPlayerSlots(seats);
  Node& people = look::AddColumn(middle, "People", 12, {.Top = 8});
  people.Add<engine::LayoutElement>().Set(Horizontal, {PeopleWidth, PeopleWidth, 0});
  window.UserListPanel = AddUserListPanel(people);

  Node& footer = frame.AddFooter();
  footer.FindChild("Room")->SetActive(false);
  auto& status = look::AddText(footer, "Status");
  look::FitText(status);
  look::SetSize(status.GetNode(), 0, look::ControlHeight);
  look::Stretch(status.GetNode(), Horizontal);
  window.GameStatusDescriptionLabel = status;
  auto& join = look::AddButton(footer, "Join", "", "ic_player");
  window.JoinButtonText = look::AddCaption(join.GetNode());
  window.JoinButton = join;
  window.DefaultSelectableComponent = join.GetNode().Find<SelectableComponent>();
  window.ConfirmCaption = AddConfirm(footer, window);
  window.StartHold = window.ConfirmButton->GetNode().Add<HoldToPress>();
  window.StartHold->Picture = addProgress(window.ConfirmButton->GetNode());
  return window;
}

}  // namespace game
