#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/desk/IRooms.h"

namespace game {

/// In which list a room stands. Nobody needs to know how open ones stand.
enum class MultiplayerRoomSlotType : int32_t { NoType, OpenRoom, Invitation, SavedRoom };
enum class GameStatusAtLobby : int32_t { Invalid, YourTurn, OpponentsTurn, NotStarted, Ended };
GameStatusAtLobby GetGameStatusAtLobby(const RoomEntry& room);

/// Whose turn it is in a room, or that one is invited there.
class RoomSlotStatusBarView : public engine::Component {
public:
  engine::Ref<engine::Graphic> ColoredBackgroundImage;
  engine::Ref<engine::PictureView> IconImage;
  engine::Ref<engine::Label> MessageText;

  void SetupMessage(MultiplayerRoomSlotType roomSlotType, GameStatusAtLobby gameStatusAtLobby,
                    const std::string& otherPlayersName);
};

}  // namespace game
