#include "kit/online/copies/RoomTesterRoomsData_core.h"

#include <algorithm>
#include <set>

#include "game/foundation/SaveDataHandler_core.h"
#include "kit/online/records/Json.h"

namespace game {

namespace {

std::filesystem::path file() {
  return SaveDataHandler_core::Instance().GetPathForFile("roomTesterRoomData.json");
}

}  // namespace

RoomTesterRoomsData_core RoomTesterRoomsData_core::LoadSavedDataIfExisting() {
  const auto text = SaveDataHandler_core::Instance().LoadStringFromFile(file());
  return online::systems::FromJson<RoomTesterRoomsData_core>(text).value_or(RoomTesterRoomsData_core());
}

void RoomTesterRoomsData_core::SaveDataToFile() const {
  SaveDataHandler_core::Instance().SaveStringToFile(online::systems::ToJson(*this), file());
}

RoomInfo_core* RoomTesterRoomsData_core::FindFirst(TestState_core state) {
  const auto found = std::ranges::find(LastActiveRooms, state, &RoomInfo_core::TestState);
  return found == LastActiveRooms.end() ? nullptr : &*found;
}

void RoomTesterRoomsData_core::SortRooms() {
  std::ranges::stable_sort(LastActiveRooms, std::greater(), &RoomInfo_core::LastMadeMoveTime);
}

void RoomTesterRoomsData_core::DeleteDuplicates() {
  std::set<std::string> known;
  std::erase_if(LastActiveRooms, [&known](const RoomInfo_core& room) { return !known.insert(room.RoomID).second; });
}

void RoomTesterRoomsData_core::Trim(size_t most) {
  LastActiveRooms.resize(std::min(LastActiveRooms.size(), most));
}

}  // namespace game
