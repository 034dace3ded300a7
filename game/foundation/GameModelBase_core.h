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

/// What saved games, the scene loader and reports know of a game.
class GameModelBase_core {
public:
  virtual ~GameModelBase_core();
  GameModelBase_core& operator=(const GameModelBase_core&) = delete;

  /// An independent game of the same class in the same state.
  virtual std::unique_ptr<GameModelBase_core> GetCopy() const = 0;
  /// The whole game as a saved file holds it. A worker may call it on a copy.
  virtual JsonDictionary toDict() const = 0;
  /// What would keep it from being loaded again, if it were saved now; empty for a sound game.
  virtual std::string_view Fault() const { return {}; }
  /// Fills in what lists of saved games show of the game: seats, map, round, end and rule variants.
  virtual void FillSavedGameData(SavedGameData& record) const = 0;

  const std::string& GameName() const { return gameName; }
  game::GameNetworkMode GameNetworkMode() const { return gameNetworkMode; }
  const std::string& GameAppVersion() const { return gameAppVersion; }
  /// Only online games have one.
  const std::optional<std::string>& RoomId() const { return roomId; }
  void SetRoomId(std::optional<std::string> id) { roomId = std::move(id); }

  /// The open game, or nothing. Whoever opened it owns it; it leaves this place when it dies.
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
  /// Copies die on other threads, and each of them asks whether it is this one.
  static std::atomic<GameModelBase_core*> instance;
};

}  // namespace game
