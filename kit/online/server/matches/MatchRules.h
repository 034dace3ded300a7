#pragma once

#include "kit/online/records/Match.h"

// The rules for matches: who may ask for which change and when, and what changes then.

namespace game::online::systems {

/// The limit for a name, an id or a password, in bytes.
constexpr size_t LongestName = 128;

struct Operation {
  RoomOpCode Code{};
  /// The record that belongs to the code, as JSON.
  std::string State = {};
  std::string UserId = {};
  int64_t Now = 0;
};

/// The ruling on a request: its changes, or the reason why it is refused.
struct Ruling {
  std::string Refusal = {};
  std::vector<MatchChange> Changes = {};
};

Ruling Judge(const Match& match, const Operation& operation);

/// Whether the data are valid JSON and small enough to be kept by all members.
bool IsSoundCustomData(const CustomData& data);

/// Why the user may not enter the match, as the key of a text; empty if he may.
std::string WhyCannotEnter(const Match& match, const std::string& userId);
std::vector<MatchChange> Enter(const Match& match, const UserPresence& user);
std::vector<MatchChange> Leave(const Match& match, const std::string& userId);

/// When the server has to change the match without a request, in milliseconds since 1970; 0 for never.
int64_t DueAt(const Match& match);
/// The changes that the server has to make by now, because a time has run out: a warning or a kick because of the time
/// limit, the end of a vote, or the end of a game. Empty if there are none.
std::vector<MatchChange> DueChanges(const Match& match, int64_t now);

/// Whether anybody is in the match or can come back to it. Otherwise the match is deleted.
bool IsStillNeeded(const Match& match);

}  // namespace game::online::systems
