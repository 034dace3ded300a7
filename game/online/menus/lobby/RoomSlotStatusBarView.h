#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/desk/IRooms.h"

namespace game {

/// In which list a room stands.
enum class MultiplayerRoomSlotType : int32_t { NoType, OpenRoom, Invitation, SavedRoom };
enum class GameStatusAtLobby : int32_t { Invalid, YourTurn, OpponentsTurn, NotStarted, Ended, ChooseColor, HurryUp };
GameStatusAtLobby GetGameStatusAtLobby(const RoomEntry& room);
/// As its players read it.
std::string DescribeStatus(const RoomEntry& room);

/// Whose turn it is in a room, that one is invited there, or whether somebody waits there.
class RoomSlotStatusBarView : public engine::Component {
public:
  engine::Ref<engine::Graphic> ColoredBackgroundImage;
  engine::Ref<engine::PictureView> IconImage;
  engine::Ref<engine::Label> MessageText;

  void SetupMessage(MultiplayerRoomSlotType roomSlotType, const RoomEntry& room);
};

}  // namespace game
