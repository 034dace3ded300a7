#pragma once

#include <memory>

namespace game {

class GameModelBase_core;

/// The online service, as far as loads of scenes need it. It enters itself as SceneLoader_core::OnlineService; while
/// there is none, nobody is connected.
class IOnlineGameLoader {
public:
  virtual ~IOnlineGameLoader() = default;

  virtual bool IsConnected() const = 0;
  virtual bool IsConnectedAndInRoom() const = 0;
  /// While it is on, a thread of its own keeps the connection alive: the main thread builds a scene.
  virtual void SetBackgroundService(bool on) = 0;

  /// The game of this room, as the server has it now; null where there is none.
  virtual std::unique_ptr<GameModelBase_core> LoadGameModelFromServer() = 0;

  // The lists of the lobby are kept up to date only while the menu is open.
  virtual void RequestStartSystemLoops() = 0;
  virtual void RequestStopSystemLoops() = 0;
};

}  // namespace game
