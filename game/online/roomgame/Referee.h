#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/online/protocol/RoomState.h"

namespace game {

class GameModel;

/// Judges what happens in a room by its game, and works out whatever follows from that: nobody's word counts. It holds
/// the game as long as it lives, and one thread at a time asks it.
class Referee {
public:
  Referee();
  ~Referee();

  struct Ruling {
    /// Why nothing of it happens; empty where it does.
    std::string Refusal = {};
    /// What happens together with it.
    std::vector<online::RoomChange> Follows = {};
  };

  /// Whether such a step is for the referee.
  static bool Judges(const online::RoomState& room, const online::RoomStep& step);
  /// Of the next step of the room. An empty one asks what the room has to do by itself. The seed is the chance of a
  /// game that starts. A RoomGameError where the room's game is damaged.
  Ruling Judge(const online::RoomState& room, const online::RoomStep& step, int64_t now, int32_t seed);

  /// Otherwise the room's game is damaged, or there is none yet.
  bool HasOpenedGame() const { return game != nullptr; }

private:
  /// The game as the room holds it.
  void keepUp(const online::RoomState& room);
  /// A game begins when the owner says so, or with the last one who is ready in a full room.
  static Ruling start(const online::RoomState& room, const online::RoomStep& step, int64_t now, int32_t seed);
  /// Whoever won't come back is replaced by an AI player when it is his turn.
  std::vector<online::RoomChange> replaceRemoved(const online::RoomState& room, int64_t now);

  std::unique_ptr<GameModel> game;
  /// The saved game that it began with, how many actions that one holds, and the last step that it has seen since.
  size_t savedGame = 0;
  int32_t savedActions = 0;
  int64_t lastStep = 0;
};

}  // namespace game
