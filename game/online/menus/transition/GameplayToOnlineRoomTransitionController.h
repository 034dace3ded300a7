#pragma once

#include "engine/scene/Scene.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/shell/loading/GameplayToOnlineRoomTransitionController_core.h"

namespace game {

/// Brings the user from a running game into another room: leaves the old room, waits for the lists of the lobby, and
/// joins the new one. After an error, the lobby or the main menu opens.
class GameplayToOnlineRoomTransitionController : public GameplayToOnlineRoomTransitionController_core {
public:
  void ProceedJoinToRoom(const WindowParameters& parameters) override;

protected:
  void OnEnabled() override;

private:
  enum class RoomTransitionStage : int32_t { Invalid, Idle, LeavingRoom, WaitingForGameList };

  IRooms& rooms() const { return *GetScene().Service<OnlineDesk>().Rooms; }
  bool isInLists(const std::string& room) const;
  void join();
  void emergencyExit();
  void proceedEitherToCurrentRoomWindowOrGameplay();

  std::string roomToJoinID;
  RoomTransitionStage currentTransitionStage = RoomTransitionStage::Idle;
};

}  // namespace game
