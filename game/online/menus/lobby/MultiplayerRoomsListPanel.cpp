#include "game/online/menus/lobby/MultiplayerRoomsListPanel.h"

#include <algorithm>
#include <unordered_map>

#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

/// The keys of the headlines, indexed by RoomListLabelType.
constexpr std::string_view Titles[] = {
    "", "LKey_Invitations", "LKey_Your Turn", "LKey_Awaiting", "LKey_Open Rooms", "LKey_Online_EndedGames"};
/// How near to the end the user has to scroll before more rows are added, as a part of the whole way (0 to 1).
constexpr float NearEnd = 0.1f;

/// Sorts the rooms so that those that the list has already shown keep their places. New rooms take the places of
/// removed ones, and then follow at the end.
void keepPlaces(std::vector<RoomEntry>& rooms, const std::vector<RoomEntry>& before) {
  std::unordered_map<std::string_view, size_t> places;
  for (size_t index = 0; index < before.size(); ++index) places.emplace(before[index].RoomName, index);
  std::vector<RoomEntry*> placed(rooms.size());
  std::vector<RoomEntry*> others;
  for (auto& room : rooms) {
    const auto place = places.find(room.RoomName);
    const bool isKept = place != places.end() && place->second < placed.size() && !placed[place->second];
    if (isKept) {
      placed[place->second] = &room;
    } else {
      others.push_back(&room);
    }
  }
  std::vector<RoomEntry> ordered;
  auto next = others.begin();
  for (auto* room : placed) ordered.push_back(std::move(room ? *room : **next++));
  rooms = std::move(ordered);
}

}  // namespace

std::string SingleRoomsListView::GetRoomListLabelTitleLocalized(RoomListLabelType type) {
  return type == RoomListLabelType::Invalid ? "" : LanguageManager::GetLocalized(Titles[static_cast<size_t>(type)]);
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
  Listen(row.OnSelectListElement, [this](RoomListElement& each) {
    SelectRoomWithId(each.GameRoomInfo().RoomName);
    OnSlectedRoomChanged();
  });
  Listen(row.OnRemoveListElement, [this](RoomListElement& each) { OnRemoveRoomRequested(each.GameRoomInfo(), Type); });
  Listen(row.OnDoubleClickListElement,
         [this](RoomListElement& each) { OnDoubleClickRoomRequested(each.GameRoomInfo(), Type); });
}

void MultiplayerRoomsListPanel::UpdateDisplayingList(std::vector<RoomEntry> baseRooms,
                                                     std::vector<RoomEntry> additionalRooms,
                                                     std::vector<RoomEntry> endedGames) {
  const auto update = [](std::vector<RoomEntry>& rooms, std::vector<RoomEntry> now) {
    keepPlaces(now, rooms);
    rooms = std::move(now);
  };
  update(base, std::move(baseRooms));
  update(additional, std::move(additionalRooms));
  update(ended, std::move(endedGames));
  if (!CurrentlySelectedRoom()) selectedRoom.clear();
  show();
}

void MultiplayerRoomsListPanel::show() {
  const auto onAdded = [this](RoomListElement& row) { addRow(row); };
  AdditionaRoomslListView->Show(additional, mostRows, onAdded);
  SingleGameRoomsListView->Show(base, mostRows, onAdded);
  if (EndedGamesListView) EndedGamesListView->Show(ended, mostRows, onAdded);
  // A single section needs no headline, because the tab already says the same.
  const auto isSeen = [](const SingleRoomsListView* part) { return part->GetNode().IsSwitchedOn(); };
  const bool hasTitles = std::ranges::count_if(parts(), isSeen) > 1;
  for (const auto* part : parts()) part->Heading->SetActive(hasTitles);
  SelectRoomWithId(selectedRoom);
}

std::vector<SingleRoomsListView*> MultiplayerRoomsListPanel::parts() const {
  std::vector<SingleRoomsListView*> parts = {AdditionaRoomslListView.Get(), SingleGameRoomsListView.Get()};
  if (EndedGamesListView) parts.push_back(EndedGamesListView.Get());
  return parts;
}

const RoomEntry* MultiplayerRoomsListPanel::CurrentlySelectedRoom() const {
  for (const auto* list : {&additional, &base, &ended}) {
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
  for (const auto* part : parts()) {
    for (const auto& row : part->RoomListElements()) rows.push_back(row.Get());
  }
  return rows;
}

}  // namespace game
