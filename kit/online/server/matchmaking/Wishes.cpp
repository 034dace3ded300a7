/*
 * Reads the conditions of queries and forms groups of tickets that meet them mutually.
 * TakeGroups() goes through the list and calls findGroup() for each ticket it reaches, which tries
 * the accepted sizes from the largest down with one GroupSearch each. All of these share one
 * Comparer, whose limit covers the whole call. Once it is used up, nothing fits any more, so the
 * nested searches end by themselves and the result names where to go on.
 */
#include "kit/online/server/matchmaking/Wishes.h"

#include <algorithm>
#include <charconv>
#include <sstream>

namespace game::online::systems {

namespace {

constexpr int64_t Patience = 10'000;
/// The most comparisons of one search, so that tickets that can't be matched don't keep the search busy for long.
constexpr int MostComparisons = 50'000;

constexpr std::string_view Start = "properties.";
/// The signs of comparisons in conditions. Longer signs come first, because the first one that fits is taken.
constexpr std::pair<std::string_view, Comparison> Comparisons[] = {
    {">=", Comparison::GreaterOrEqual},
    {"<=", Comparison::LessOrEqual},
    {">", Comparison::Greater},
    {"<", Comparison::Less},
    {"", Comparison::Equal},
};

// The whole text has to be a number: "1000" and "2.5" are, "12a" and the empty text aren't.
std::optional<double> numberOf(const std::string& text) {
  double number = 0;
  const auto* const end = text.data() + text.size();
  const auto read = std::from_chars(text.data(), end, number);
  return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

// "+properties.elo:>=1000" becomes Must, "elo", GreaterOrEqual and "1000". The first colon ends
// the name, so a value may contain further colons.
std::optional<Wish> readWish(std::string_view term) {
  Wish wish;
  if (term.starts_with('+')) wish.Need = Need::Must;
  if (term.starts_with('-')) wish.Need = Need::MustNot;
  if (wish.Need != Need::Should) term.remove_prefix(1);
  const auto colon = term.find(':');
  // The start contains no colon, so when both checks pass, the colon lies behind it and the length
  // of the name can't be negative.
  if (!term.starts_with(Start) || colon == term.npos) return {};
  wish.Property = term.substr(Start.size(), colon - Start.size());
  term.remove_prefix(colon + 1);
  // The empty sign at the end of the list fits every text, so something is always found and the
  // pointer may be used unchecked.
  const auto* comparison =
      std::ranges::find_if(Comparisons, [term](const auto& known) { return term.starts_with(known.first); });
  wish.Comparison = comparison->second;
  wish.Value = term.substr(comparison->first.size());
  // An order needs a number, while equality also accepts other text. "properties.elo:>high" is
  // therefore invalid, "properties.map:high" is valid.
  const bool isSound = wish.Comparison == Comparison::Equal || numberOf(wish.Value);
  return !isSound || wish.Property.empty() || wish.Value.empty() ? std::nullopt : std::optional(wish);
}

bool isSo(const Wish& wish, const AddTicket& other) {
  const auto property = other.Properties.find(wish.Property);
  // A missing property meets no condition. So it fails a Must, but satisfies a MustNot.
  if (property == other.Properties.end()) return false;
  const auto number = numberOf(property->second);
  const auto wanted = numberOf(wish.Value);
  // If both sides are numbers, their values count, so "5" equals "5.0". Otherwise only equality of
  // the exact text can hold.
  if (!number || !wanted) return wish.Comparison == Comparison::Equal && property->second == wish.Value;
  switch (wish.Comparison) {
    case Comparison::Equal:
      return *number == *wanted;
    case Comparison::Greater:
      return *number > *wanted;
    case Comparison::GreaterOrEqual:
      return *number >= *wanted;
    case Comparison::Less:
      return *number < *wanted;
    case Comparison::LessOrEqual:
      return *number <= *wanted;
  }
  return false;
}

bool wants(const Ticket& one, const Ticket& other) {
  return std::ranges::all_of(one.Wishes, [&other](const Wish& wish) {
    return wish.Need == Need::Should || isSo(wish, other.What) == (wish.Need == Need::Must);
  });
}

bool wantsSize(const Ticket& ticket, int32_t size) {
  return ticket.What.MinCount <= size && size <= ticket.What.MaxCount;
}

/// Compares the tickets of one search. After the last allowed comparison, no tickets fit any more.
class Comparer {
public:
  bool DoFit(const Ticket& one, const Ticket& other) {
    if (left == 0) return false;
    --left;
    // Qualified, because the plain name would call this member again.
    return systems::DoFit(one, other);
  }
  bool IsExhausted() const { return left == 0; }

private:
  int left = MostComparisons;
};

/// Looks for a group of this size that contains the ticket `first`.
class GroupSearch {
public:
  GroupSearch(const std::vector<Ticket>& tickets, size_t first, int32_t size, Comparer& comparer)
      : size(size), comparer(comparer), group{first} {
    for (size_t i = 0; i < tickets.size(); ++i) {
      // The size is checked first, because that costs none of the limited comparisons.
      const bool isWilling = i != first && wantsSize(tickets[i], size);
      if (isWilling && comparer.DoFit(tickets[first], tickets[i])) candidates.push_back(i);
    }
    // After a failure, the group still holds `first` alone. It is cleared, since empty means that
    // nothing was found.
    if (!extend(tickets, 0)) group.clear();
  }

  /// Indices of the group's tickets; empty if no group was found.
  const std::vector<size_t>& Group() const { return group; }

private:
  // Adds candidates by trial and takes the last one back if the group can't be completed with it.
  // Going on from `i + 1` tries each combination only once. With A as first, candidates B, C, D
  // and size 3, it tries A B C, A B D, then A C D.
  bool extend(const std::vector<Ticket>& tickets, size_t from) {
    if (std::ssize(group) == size) return true;
    for (size_t i = from; i < candidates.size(); ++i) {
      const auto fits = [&](size_t member) { return comparer.DoFit(tickets[member], tickets[candidates[i]]); };
      if (!std::ranges::all_of(group, fits)) continue;
      group.push_back(candidates[i]);
      if (extend(tickets, i + 1)) return true;
      group.pop_back();
    }
    return false;
  }

  int32_t size;
  Comparer& comparer;
  std::vector<size_t> group;
  std::vector<size_t> candidates;
};

std::vector<size_t> findGroup(const std::vector<Ticket>& tickets, size_t first, int64_t now, Comparer& comparer) {
  const auto& [minCount, maxCount] = std::pair(tickets[first].What.MinCount, tickets[first].What.MaxCount);
  // A ticket for 2 to 4 players gets only groups of 4 at first. From 10'000 on, it also gets 3 and
  // then 2 if no larger group exists.
  const auto least = now - tickets[first].Since >= Patience ? minCount : maxCount;
  for (auto size = maxCount; size >= least; --size) {
    const GroupSearch search(tickets, first, size, comparer);
    if (!search.Group().empty()) return search.Group();
  }
  return {};
}

}  // namespace

// A single invalid condition makes the whole query invalid. An empty query gives an empty list,
// which everybody meets.
std::optional<std::vector<Wish>> ReadWishes(const std::string& query) {
  std::vector<Wish> wishes;
  std::istringstream terms(query);
  for (std::string term; terms >> term;) {
    auto wish = readWish(term);
    if (!wish) return {};
    wishes.push_back(std::move(*wish));
  }
  return wishes;
}

bool DoFit(const Ticket& one, const Ticket& other) {
  return one.UserId != other.UserId && wants(one, other) && wants(other, one);
}

Matching TakeGroups(std::vector<Ticket>& tickets, int64_t now, const std::string& next) {
  const auto begin = std::ranges::find(tickets, next, &Ticket::Id);
  // With tickets A B C D and `next` C, the search goes through C D A B. If that ticket is gone,
  // the order stays as it is.
  if (begin != tickets.end()) std::ranges::rotate(tickets, begin);
  Matching found;
  Comparer comparer;
  for (size_t first = 0; first < tickets.size();) {
    auto members = findGroup(tickets, first, now, comparer);
    // If the limit ends the search at a later ticket, that one comes first next time and has all
    // comparisons to itself.
    if (members.empty() && comparer.IsExhausted()) {
      // Even the first ticket may need more comparisons than are allowed. Then it is passed over.
      found.Next = tickets[std::min(std::max<size_t>(first, 1), tickets.size() - 1)].Id;
      break;
    }
    if (members.empty()) {
      ++first;
      continue;
    }
    // The highest index goes first, so that erasing doesn't shift those still to come. Inserting
    // at the front restores the order of the list.
    std::ranges::sort(members, std::greater());
    auto& group = found.Groups.emplace_back();
    for (const auto member : members) {
      group.insert(group.begin(), std::move(tickets[member]));
      tickets.erase(tickets.begin() + static_cast<ptrdiff_t>(member));
      // Members can also lie before `first`, where no group was found for them earlier. With
      // `first` 3 and members 1, 3 and 4, it becomes 2, which is then the ticket that was at 5.
      if (member < first) --first;
    }
  }
  return found;
}

}  // namespace game::online::systems
