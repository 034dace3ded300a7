#pragma once

#include "kit/online/records/Match.h"

// Who may do what in a room of the second layer, and what becomes of it.

namespace game::online::systems {

struct Operation {
  RoomOpCode Code{};
  /// Its record as JSON.
  std::string State = {};
  std::string UserId = {};
  int64_t Now = 0;
};

/// Either what changes, or why nothing does.
struct Settled {
  std::string Refusal = {};
  std::vector<MatchChange> Changes = {};
};

Settled Settle(const Match& match, const Operation& operation);

/// Everybody keeps it.
bool IsSoundCustomData(const CustomData& data);

/// He comes in, or why he doesn't: a key that windows have a text for.
std::string WhyKeptOut(const Match& match, const std::string& userId);
std::vector<MatchChange> Enter(const Match& match, const UserPresence& user);
std::vector<MatchChange> Leave(const Match& match, const std::string& userId);

/// When time brings something by itself; 0 for never.
int64_t DueAt(const Match& match);
/// What it brings.
std::vector<MatchChange> WhatIsDue(const Match& match, int64_t now);

/// Whether anybody has it in his list, or is there.
bool HasSeats(const Match& match);

}  // namespace game::online::systems
