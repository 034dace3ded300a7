#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/online/protocol/RoomState.h"

namespace game {

class GameModel;

/// Checks the steps of a room against the rules of its game, and finds out which changes follow from them, so that the
/// server needn't trust its clients. The referee keeps the game in memory between calls. Only one thread at a time may
/// call it.
class Referee {
public:
  Referee();
  ~Referee();

  struct Ruling {
    /// Why the step is refused; empty if it is accepted.
    std::string Refusal = {};
    /// The changes that have to be added to the step.
    std::vector<online::RoomChange> AddedChanges = {};
  };

  /// Whether a step has to be judged because it contains a move or may start a game. While a game runs, an empty step
  /// has to be judged, too, because an AI player may have to take the seat of a removed player.
  static bool MustJudge(const online::RoomState& room, const online::RoomStep& step);
  /// Judges the next step of the room. For an empty step, the result contains the changes that the room has to make by
  /// itself. `now` is in milliseconds since 1970. If a game starts, all its random events follow from `seed`. Throws a
  /// RoomGameError if the room's game is damaged.
  Ruling Judge(const online::RoomState& room, const online::RoomStep& step, int64_t now, int32_t seed);

  /// Whether the referee has the room's game in memory.
  bool HasOpenedGame() const { return game != nullptr; }

private:
  /// Brings the game in memory up to date with the room.
  void updateGame(const online::RoomState& room);
  /// Starts a game if the owner has asked for it, or if the last player of a full room has become ready.
  static Ruling start(const online::RoomState& room, const online::RoomStep& step, int64_t now, int32_t seed);
  /// Returns the changes by which an AI player takes the seat of a person who has left for good, if it is that person's
  /// turn; otherwise none.
  std::vector<online::RoomChange> replaceRemoved(const online::RoomState& room, int64_t now);

  std::unique_ptr<GameModel> game;
  /// The room's saved game at the last call. If the room has another saved game now, `game` is loaded again.
  online::SharedBytes savedGame;
  /// The number of actions in `savedGame`.
  int32_t savedActions = 0;
  /// The number of the last step whose moves `game` contains.
  int64_t lastStep = 0;
};

}  // namespace game
