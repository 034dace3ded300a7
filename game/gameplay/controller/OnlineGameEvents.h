#pragma once

#include "engine/scene/Component.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class GameplayController;
class IMultiplayerHelper;
class ViewControllersManager;

/// Reacts to events of an online game: players who come and go, time limits, a lost connection. It is a component
/// beside GameplayController and does nothing in a local game.
class OnlineGameEvents : public engine::Component {
protected:
  void OnStarted() override;
  void OnUpdate() override;

private:
  bool onJoinError(const std::string& message);
  void onNotLocalPlayerLeft();
  void onUserDisconnected();
  void onRenewSessionResult(bool success, const std::string& errorMessage);
  void showAbandonedNotificationIfNeeded(const ActionInfo& action);
  void refreshPlayersPanel();
  void leave(const std::string& key);

  GameplayController* controller = nullptr;
  ViewControllersManager* windows = nullptr;
  IMultiplayerHelper* online = nullptr;
  bool isLiveGame = false;
  bool isLeaving = false;
  /// Whether the server hadn't confirmed the player's last turn in the previous frame.
  bool isTurnUnconfirmed = false;
  /// Whether this was so when the connection was lost for good.
  bool isTurnLost = false;
};

}  // namespace game
