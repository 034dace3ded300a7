#include "game/online/menus/lobby/MultiplayerRoomsListPanel.h"

#include <algorithm>

#include "game/services/texts/FillText.h"

namespace game {

namespace {

/// The keys of the headlines, indexed by RoomListLabelType.
constexpr std::string_view Titles[] = {"", "LKey_Invitations", "LKey_Your Turn", "LKey_Awaiting", "LKey_Open Rooms"};
/// How near to the end the user has to scroll before more rows are added, as a part of the whole way (0 to 1).
constexpr float NearEnd = 0.1f;

}  // namespace

std::string SingleRoomsListView::GetRoomListLabelTitleLocalized(RoomListLabelType type) {
  return type == RoomListLabelType::Invalid ? "" : Translate(Titles[static_cast<size_t>(type)]);
}

void SingleRoomsListView::Show(const std::vector<RoomEntry>& rooms, size_t most,
                               const std::function<void(RoomListElement&)>& onAdded) {
  GetNode().SetActive(!rooms.empty());
  Title->SetText(GetRoomListLabelTitleLocalized(LabelType));
  AmountOfRoomsText->SetText(std::to_string(rooms.size()));
  const size_t count = std::min(rooms.size(), most);
  while (roomListElements.size() < count) {
    auto& row = *RoomsListElementsContainer->AddChild("Room", BuildRoomListElement).Find<RoomListElement>();
    roomListElements.emplace_back(row);
    onAdded(row);
  }
  for (; roomListElements.size() > count; roomListElements.pop_back()) {
    engine::Node& node = roomListElements.back()->GetNode();
    node.SetActive(false);
    node.Destroy();
  }
  for (size_t index = 0; index < count; ++index) {
    roomListElements[index]->Setup(rooms[index], SlotType, AreRoomsRemovable);
  }
}

void MultiplayerRoomsListPanel::OnCreated() {
  Listen(Scrolling->Changed, [this](const glm::vec2& position) {
    if (position.y > NearEnd || mostRows >= count()) return;
    mostRows += RowsAtOnce;
    show();
  });
}

void MultiplayerRoomsListPanel::addRow(RoomListElement& row) {
  Listen(row.OnSelectListElement, [this](RoomListElement& each) { select(each.GameRoomInfo().RoomName); });
  Listen(row.OnDeselectListElement, [this](RoomListElement&) { select({}); });
  Listen(row.OnRemoveListElement, [this](RoomListElement& each) { OnRemoveRoomRequested(each.GameRoomInfo(), Type); });
  Listen(row.OnDoubleClickListElement,
         [this](RoomListElement& each) { OnDoubleClickRoomRequested(each.GameRoomInfo(), Type); });
}

void MultiplayerRoomsListPanel::select(const std::string& room) {
  SelectRoomWithId(room);
  OnSlectedRoomChanged();
}

void MultiplayerRoomsListPanel::UpdateDisplayingList(std::vector<RoomEntry> baseRooms,
                                                     std::vector<RoomEntry> additionalRooms) {
  base = std::move(baseRooms);
  additional = std::move(additionalRooms);
  if (!CurrentlySelectedRoom()) selectedRoom.clear();
  show();
}

void MultiplayerRoomsListPanel::show() {
  const auto onAdded = [this](RoomListElement& row) { addRow(row); };
  AdditionaRoomslListView->Show(additional, mostRows, onAdded);
  SingleGameRoomsListView->Show(base, mostRows, onAdded);
  SelectRoomWithId(selectedRoom);
}

const RoomEntry* MultiplayerRoomsListPanel::CurrentlySelectedRoom() const {
  for (const auto* list : {&additional, &base}) {
    const auto found = std::ranges::find(*list, selectedRoom, &RoomEntry::RoomName);
    if (found != list->end()) return &*found;
  }
  return nullptr;
}

RoomListElement* MultiplayerRoomsListPanel::CurrentlySelectedRoomListElement() const {
  const auto rows = Rows();
  const auto found = std::ranges::find_if(rows, &RoomListElement::IsSelected);
  return found == rows.end() ? nullptr : *found;
}

void MultiplayerRoomsListPanel::SelectRoomWithId(const std::string& room) {
  selectedRoom = room;
  for (auto* row : Rows()) {
    const bool selected = !room.empty() && row->GameRoomInfo().RoomName == room;
    if (row->IsSelected() != selected) row->SetSelectionState(selected);
  }
}

std::vector<RoomListElement*> MultiplayerRoomsListPanel::Rows() const {
  std::vector<RoomListElement*> rows;
  for (const auto& part : {AdditionaRoomslListView, SingleGameRoomsListView}) {
    for (const auto& row : part->RoomListElements()) rows.push_back(row.Get());
  }
  return rows;
}

}  // namespace game
