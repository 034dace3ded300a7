#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/desk/IRooms.h"

namespace game {

/// The list in which a room is shown.
enum class MultiplayerRoomSlotType : int32_t { NoType, OpenRoom, Invitation, SavedRoom };
enum class GameStatusAtLobby : int32_t { Invalid, YourTurn, OpponentsTurn, NotStarted, Ended };

/// The status bar of a room in a list: whose turn it is, or that the user is invited. Open rooms have none.
class RoomSlotStatusBarView : public engine::Component {
public:
  engine::Ref<engine::Graphic> ColoredBackgroundImage;
  engine::Ref<engine::PictureView> IconImage;
  engine::Ref<engine::Label> MessageText;

  void SetupMessage(MultiplayerRoomSlotType roomSlotType, const RoomEntry& room);
};

}  // namespace game
