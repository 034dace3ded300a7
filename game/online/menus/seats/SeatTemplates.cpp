#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "game/online/menus/seats/OnlineRoomPlayerSlots.h"
#include "game/rules/model/LogicConsts.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Frame.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

/// The width of a seat. Two seats fit side by side on a phone, and three on wider screens.
constexpr float SeatWidth = 350;
constexpr float SeatHeight = 156;
constexpr float Gap = 14;
constexpr float RowHeight = 64;
constexpr float PortraitSize = 100;
/// The text size of names. Even long names fit on two lines, so that all names have the same size.
constexpr float NameSize = 22;
constexpr float SymbolSize = 46;
constexpr float IconSize = 40;

engine::PictureView& addIcon(Node& row, std::string name, float size) {
  auto& icon = look::AddPicture(row, std::move(name), "White");
  look::SetSize(icon.GetNode(), size, size);
  return icon;
}

engine::Label& addLine(Node& row, std::string name) {
  auto& text = look::AddText(row, std::move(name), "", NameSize);
  look::SetSize(text.GetNode(), 0, RowHeight);
  look::Stretch(text.GetNode(), Horizontal);
  return text;
}

/// Adds the player's portrait, with the symbol of his colour in a corner.
void addPortrait(Node& part, UserInRoomSlot& slot) {
  slot.PlayerPortraitImage = addIcon(part, "Portrait", PortraitSize);
  Node& portrait = slot.PlayerPortraitImage->GetNode();
  look::AddFrame(portrait);

  const auto addCorner = [](Node& parent, std::string name, float size) -> engine::PictureView& {
    auto& sign = look::AddPicture(parent, std::move(name), "White");
    sign.SetTakesHits(false);
    sign.GetRectangle().SetAnchors({1, 0}, {1, 0});
    sign.GetRectangle().SetSizeDelta(glm::vec2(size));
    return sign;
  };
  slot.PlayerSymbolIconImage = addCorner(portrait, "Symbol", SymbolSize);
  slot.PlayerSymbolIconImage->GetRectangle().SetAnchoredPosition({-19, 14});
  slot.ColorblindIconImage = addCorner(slot.PlayerSymbolIconImage->GetNode(), "Team", 26);
  slot.ColorblindIconImage->GetRectangle().SetAnchoredPosition({-2, 2});
}

void addPlayerPart(Node& seat, UserInRoomSlot& slot) {
  Node& part = look::AddLayer(seat, "Player");
  slot.PlayerPart = part;
  part.Add<engine::PictureView>().SetPicture("button_flat");
  auto& line = part.Add<engine::HorizontalGroup>();
  line.SetSpacing(14);
  line.SetPadding({.Left = 14, .Right = 10, .Top = 8, .Bottom = 8});
  line.SetAlignment({0, 0.5f});
  addPortrait(part, slot);

  Node& texts = look::AddColumn(part, "Texts", 4);
  look::Stretch(texts, Horizontal);
  Node& first = look::AddRow(texts, "First", 6);
  look::SetSize(first, -1, RowHeight);
  auto& name = addLine(first, "Nickname");
  name.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Alignment = engine::TextAlignment::MiddleLeft;
    style.Overflow = engine::TextOverflow::Ellipsis;
  });
  slot.PlayerNicknameText = name;
  slot.PlayerTopRightStatusIconImage = addIcon(first, "Status", IconSize);
  auto& remove = look::AddIconButton(first, "Delete", "ic_delete");
  look::SetSize(remove.GetNode(), RowHeight, RowHeight);
  slot.DeleteButton = remove;
  slot.DeleteOrLeaveButtonIconImage = remove.GetNode().FindChild("Icon")->Find<engine::PictureView>();

  Node& type = look::AddRow(texts, "Type", 8);
  look::SetSize(type, -1, RowHeight);
  slot.PlayerStatusTypeModule = type;
  slot.DescriptionStatusIconImage = addIcon(type, "Icon", IconSize);
  slot.PlayerStatusText = addLine(type, "Text");
  look::FitText(*slot.PlayerStatusText);
  auto& level = look::AddDropDown(texts, "Level", true);
  look::SetSize(level.GetNode(), -1, RowHeight);
  auto& caption = *level.GetNode().FindChild("Caption")->Find<engine::Label>();
  caption.Restyle([](engine::TextStyle& style) { style.Size = style.LargestSize = NameSize; });
  // Small margins to the icon and the arrow, so that the name of a level fits on one line.
  caption.GetRectangle().Stretch({52, 4, 46, 4});
  slot.AiTypeDropdown = level;
}

void addEmptyPart(Node& seat, UserInRoomSlot& slot) {
  Node& node = look::AddLayer(seat, "Empty");
  auto& button = node.Add<CustomInteractabilityButton_core>();
  look::FurnishButton(button, "", "ic_player_add");
  // The selected button grows less than others, because it is so large that it would cover its neighbours.
  node.Find<TolvarineCustomInteractabilityGraphicsChanger>()->BiggerSize = 1.02f;
  slot.EmptySlotButton = button;
  slot.EmptySlotDescription = look::AddCaption(node);
  slot.EmptySlotIcon = node.FindChild("Icon")->Find<engine::PictureView>();
}

void buildSeat(Node& seat) {
  engine::Rectangle::Of(seat);
  look::SetSize(seat, SeatWidth, SeatHeight);
  auto& slot = seat.Add<UserInRoomSlot>();
  addPlayerPart(seat, slot);
  addEmptyPart(seat, slot);
}

Node& addPlaces(Node& column) {
  Node& places = look::AddLayer(column, "Seats");
  auto& flow = places.Add<engine::FlowGroup>();
  flow.SetSpacing(glm::vec2(Gap));
  flow.SetEven(true);
  // Leaves room for the frame around a selected seat of the first row.
  flow.SetPadding({.Top = 8});
  return places;
}

}  // namespace

OnlineRoomPlayerSlots& AddPlayerSlots(Node& column) {
  Node& places = addPlaces(column);
  auto& slots = places.Add<OnlineRoomPlayerSlots>();
  for (size_t index = 0; index < LogicConsts::MaxPlayersNumber; ++index) {
    slots.PlayerSlots.emplace_back(*places.AddChild("Seat", buildSeat).Find<UserInRoomSlot>());
  }
  return slots;
}

OnlineRoomTeamPlayerSlots& AddTeamPlayerSlots(Node& column) {
  Node& all = look::AddColumn(column, "Teams");
  auto& slots = all.Add<OnlineRoomTeamPlayerSlots>();
  slots.WithoutTeam = AddPlayerSlots(all);
  // The seats of players without a team are as wide as those of the teams, however few there are.
  slots.WithoutTeam->GetNode().Find<engine::FlowGroup>()->SetEven(false);
  Node& places = addPlaces(all);
  for (size_t index = 0; index < LogicConsts::MaxPlayersNumber / LogicConsts::PlayersInTeam; ++index) {
    Node& team = look::AddColumn(places, "Team", 8);
    look::SetSize(team, SeatWidth, -1);
    auto& group = team.Add<GroupSlotOnlineRoom>();
    auto& name = look::AddTitle(team, "Name");
    look::FitText(name);
    look::SetSize(name.GetNode(), -1, 44);
    group.HeaderText = name;
    slots.Teams.emplace_back(group);
    for (size_t seat = 0; seat < LogicConsts::PlayersInTeam; ++seat) {
      slots.PlayerSlots.emplace_back(*team.AddChild("Seat", buildSeat).Find<UserInRoomSlot>());
    }
  }
  return slots;
}

}  // namespace game
