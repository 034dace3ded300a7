#pragma once

#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

/// Leads from a game into another online room, or to the menu if that fails. It stands in a scene of its own, behind
/// the loading screen, and asks SceneLoader_core for the next scene.
class GameplayToOnlineRoomTransitionController_core : public engine::Component {
public:
  /// Joins a room. `parameters` contains its id under the key OnlineKind::RoomParameterKey.
  virtual void ProceedJoinToRoom(const WindowParameters& parameters) = 0;
};

}  // namespace game
