#pragma once

#include <optional>

#include "game/online/protocol/Value.h"

// A room is a list of changes. Servers, clients and waking rooms apply the same ones with the same function, and so
// hold the same state.

namespace game::online {

/// A person in a room. Whoever is away keeps his seat.
struct Actor {
  int32_t Number = 0;
  std::string UserId;
  std::string Nickname;
  bool Active = true;
  Dictionary Properties;

  friend bool operator==(const Actor&, const Actor&) = default;
};

/// What a member tells the others.
struct RoomEvent {
  uint8_t Code = 0;
  Value Content;
  /// Its author hears it, too.
  bool ToAll = false;

  friend bool operator==(const RoomEvent&, const RoomEvent&) = default;
};

/// The events of a room. Only moves stay in its state.
enum class RoomEventCode : uint8_t { GameStarts = 10, MadeActions = 11, ChatMsg = 20, LastPlayerReady = 30 };

struct SetProperties {
  /// Null removes a key.
  Dictionary Values;
  friend bool operator==(const SetProperties&, const SetProperties&) = default;
};

struct SetActorProperties {
  int32_t Actor = 0;
  Dictionary Values;
  friend bool operator==(const SetActorProperties&, const SetActorProperties&) = default;
};

/// Who may come, and who sees the room. What is left out stays.
struct SetDoor {
  std::optional<bool> Open = {};
  std::optional<bool> Visible = {};
  friend bool operator==(const SetDoor&, const SetDoor&) = default;
};

struct SetMaster {
  int32_t Actor = 0;
  friend bool operator==(const SetMaster&, const SetMaster&) = default;
};

/// Somebody comes, or comes back to his seat. Only the server says so.
struct ActorJoined {
  int32_t Actor = 0;
  std::string UserId;
  std::string Nickname;
  friend bool operator==(const ActorJoined&, const ActorJoined&) = default;
};

/// Somebody goes: for good, or his seat waits for him. In a running game it is his until an AI player has taken it.
/// Only the server says so.
struct ActorLeft {
  int32_t Actor = 0;
  bool Inactive = false;
  friend bool operator==(const ActorLeft&, const ActorLeft&) = default;
};

/// Somebody is sent away, present or not, and can't come back. Only the server says so.
struct ActorRemoved {
  int32_t Actor = 0;
  friend bool operator==(const ActorRemoved&, const ActorRemoved&) = default;
};

/// New members come last.
using RoomChange = std::variant<SetProperties, SetActorProperties, SetDoor, SetMaster, RoomEvent, ActorJoined,
                                ActorLeft, ActorRemoved>;

/// Changes that happen together.
struct RoomStep {
  /// Steps count from 1, without a gap.
  int64_t Number = 0;
  /// 0 is the server.
  int32_t Author = 0;
  bool AuthorWasMaster = false;
  /// A saved game in it contains the moves up to that step, and those of the author. Earlier servers left it to members
  /// to save, who hadn't heard of all.
  int64_t Handled = 0;
  std::vector<RoomChange> Changes;

  friend bool operator==(const RoomStep&, const RoomStep&) = default;
};

/// A move that no saved game contains yet.
struct RoomMove {
  int64_t Step = 0;
  int32_t Author = 0;
  bool AuthorWasMaster = false;
  Value Content;

  friend bool operator==(const RoomMove&, const RoomMove&) = default;
};

struct RoomState {
  std::string Name;
  /// 0 is no limit.
  int32_t MaxPlayers = 0;
  bool Open = true;
  bool Visible = true;
  /// Which of its properties the lobby shows.
  std::vector<std::string> ListedKeys;
  Dictionary Properties;
  std::map<int32_t, Actor> Actors;
  /// Numbers are never given twice.
  int32_t LastActor = 0;
  /// 0 while nobody is there.
  int32_t Master = 0;
  /// The last one that was applied.
  int64_t Step = 0;
  /// In the order in which they were made. The saved game and these are the room's game.
  std::vector<RoomMove> Moves;
  /// Who won't come back and still has a seat in the game: an AI player takes it when it is his turn.
  std::vector<int32_t> Removed;

  const Actor* FindActor(int32_t number) const;
  const Actor* FindUser(std::string_view userId) const;
  /// The one with the lowest number, also while he is away; 0 without anybody.
  int32_t Owner() const { return Actors.empty() ? 0 : Actors.begin()->first; }
  bool IsRemoved(int32_t actor) const;

  friend bool operator==(const RoomState&, const RoomState&) = default;
};

/// The event of this kind among the changes; null without one.
const RoomEvent* FindEvent(const std::vector<RoomChange>& changes, RoomEventCode code);

/// The one road on which a room changes. A BytesError where the step isn't the next one.
void Apply(RoomState& room, const RoomStep& step);

}  // namespace game::online
