#pragma once

#include "engine/scene/Scene.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/shell/loading/GameplayToOnlineRoomTransitionController_core.h"

namespace game {

/// Leaves the room of a game, waits for the lists of the lobby, and enters the other room. Whatever goes wrong ends in
/// the main menu.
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
