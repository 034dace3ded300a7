#pragma once

#include <optional>
#include <vector>

#include "kit/online/records/MatchmakerMessages.h"

// Matches users by the wishes in their tickets.

namespace game::online::systems {

enum class Need { Should, Must, MustNot };
enum class Comparison { Equal, Greater, GreaterOrEqual, Less, LessOrEqual };

/// One condition of a query, such as "+properties.elo:>=1000".
struct Wish {
  systems::Need Need = Need::Should;
  std::string Property;
  systems::Comparison Comparison = Comparison::Equal;
  std::string Value;
};

/// Reads a query, which is a list of conditions between blanks. Nullopt if one is invalid.
std::optional<std::vector<Wish>> ReadWishes(const std::string& query);

struct Ticket {
  std::string Id;
  std::string UserId;
  int64_t Since = 0;
  AddTicket What;
  std::vector<Wish> Wishes;
  /// The display name of the user.
  std::string Name = {};
};

/// Whether two users meet each other's conditions. Conditions with Need::Should don't count.
bool DoFit(const Ticket& one, const Ticket& other);

/// What one search has found.
struct Matching {
  std::vector<std::vector<Ticket>> Groups;
  /// The id of the ticket with which the next search has to begin; empty if this one has tried all tickets.
  std::string Next;
};
/// Finds groups of users who want to play with each other, and takes their tickets out of the list. The first tickets
/// are served first. All members of a group fit each other and accept its size. For ten seconds, a user only gets the
/// largest group that he accepts, then also smaller ones. The number of comparisons is limited. Where that ends the
/// search early, the next one has to begin with the ticket `next`, as the result names it.
Matching TakeGroups(std::vector<Ticket>& tickets, int64_t now, const std::string& next = {});

}  // namespace game::online::systems
