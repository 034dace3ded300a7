#pragma once

#include <optional>
#include <vector>

#include "kit/online/records/MatchmakerMessages.h"

// Who fits whom.

namespace game::online::systems {

enum class Need { Should, Must, MustNot };
enum class Comparison { Equal, Greater, GreaterOrEqual, Less, LessOrEqual };

/// One term of a query.
struct Wish {
  systems::Need Need = Need::Should;
  std::string Property;
  systems::Comparison Comparison = Comparison::Equal;
  std::string Value;
};

/// Nothing for a text that is no query.
std::optional<std::vector<Wish>> ReadWishes(const std::string& query);

struct Ticket {
  std::string Id;
  std::string UserId;
  int64_t Since = 0;
  AddTicket What;
  std::vector<Wish> Wishes;
  /// Under which others see him.
  std::string Name = {};
};

/// Each is as the other wants him. What only should be keeps nobody out.
bool DoFit(const Ticket& one, const Ticket& other);

/// The longest waiting come first. All of a group fit each other, and it has a size that each of them wants. A full one
/// is made at once, and the largest other one when somebody has waited for long enough.
std::vector<std::vector<Ticket>> TakeGroups(std::vector<Ticket>& tickets, int64_t now);

}  // namespace game::online::systems
