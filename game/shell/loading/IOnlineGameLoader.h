#pragma once

#include <memory>

namespace game {

class GameModelBase_core;

/// The functions of the online service that the loading of scenes needs. The service stores itself as
/// SceneLoader_core::OnlineService. While that is null, there is no connection.
class IOnlineGameLoader {
public:
  virtual ~IOnlineGameLoader() = default;

  virtual bool IsConnected() const = 0;
  virtual bool IsConnectedAndInRoom() const = 0;
  /// Switches a thread on or off that keeps the connection alive while the main thread builds a scene.
  virtual void SetBackgroundService(bool on) = 0;

  /// The game of the room that the user is in, as the server has it now. Null if there is none.
  virtual std::unique_ptr<GameModelBase_core> LoadGameModelFromServer() = 0;

  // The lists of the lobby are kept up to date only while the menu is open.
  virtual void RequestStartSystemLoops() = 0;
  virtual void RequestStopSystemLoops() = 0;
};

}  // namespace game
