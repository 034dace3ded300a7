#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace game {

class JsonDictionary;
class NewGameData_core;
enum class GameNetworkMode : int32_t;
struct SavedGameData;

/// The part of a game's model that saved games, the scene loader and reports use.
class GameModelBase_core {
public:
  virtual ~GameModelBase_core();
  GameModelBase_core& operator=(const GameModelBase_core&) = delete;

  /// An independent copy of the game.
  virtual std::unique_ptr<GameModelBase_core> GetCopy() const = 0;
  /// The whole game in the form of saved files. May be called on another thread, for a copy of the game.
  virtual JsonDictionary toDict() const = 0;
  /// Why the game couldn't be loaded again if it were saved now; empty if it could.
  virtual std::string_view Fault() const { return {}; }
  /// Fills in what lists of saved games show: seats, map, round, whether the game has ended, and rule variants.
  virtual void FillSavedGameData(SavedGameData& record) const = 0;

  const std::string& GameName() const { return gameName; }
  game::GameNetworkMode GameNetworkMode() const { return gameNetworkMode; }
  const std::string& GameAppVersion() const { return gameAppVersion; }
  /// The online room of the game; nullopt for a local game.
  const std::optional<std::string>& RoomId() const { return roomId; }
  void SetRoomId(std::optional<std::string> id) { roomId = std::move(id); }

  /// The open game. Null if no game is open, or if the open game has been destroyed.
  static GameModelBase_core* Instance() { return instance; }
  void SetThisInstanceAsCurrent() { instance = this; }
  static void CleanInstance() { instance = nullptr; }

protected:
  GameModelBase_core() = default;
  explicit GameModelBase_core(const NewGameData_core& newGameData);
  GameModelBase_core(const GameModelBase_core&) = default;

  std::string gameName;
  game::GameNetworkMode gameNetworkMode{};
  std::optional<std::string> roomId;
  std::string gameAppVersion;

private:
  /// The open game, or null. Atomic because copies of games are destroyed on other threads, where each copy checks
  /// whether it is the open game.
  static std::atomic<GameModelBase_core*> instance;
};

}  // namespace game
