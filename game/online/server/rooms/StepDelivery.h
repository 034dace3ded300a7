#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <utility>

namespace game::online {

/// Knows which steps of a room still have to be sent to the members at this server. Steps may also come from other
/// servers. The members get all steps in the order of their numbers.
template <typename Room, typename RoomStep>
struct StepDelivery {
  /// Called when a step was sent.
  using Handler = std::function<void(Room& room, const RoomStep& step)>;

  struct UnsentStep {
    RoomStep Step;
    Handler OnSent;
  };

  /// The highest step number that this or another server has written, as far as this server knows.
  int64_t LastWrittenStep = 0;
  /// The number of the last step that was sent to the members.
  int64_t LastSentStep = 0;
  /// The number up to which steps of other servers were requested from the database.
  int64_t LastRequestedStep = 0;
  /// The written steps that still have to be sent, by their numbers.
  std::map<int64_t, UnsentStep> UnsentSteps;

  void NoteWritten(int64_t number) { LastWrittenStep = std::max(LastWrittenStep, number); }

  /// Removes the next step from UnsentSteps and returns it. Returns nothing if there is none, or if a step before it is
  /// missing. If the room has no members at this server, missing steps are skipped.
  std::optional<UnsentStep> TakeNext(bool hasMembers) {
    while (!UnsentSteps.empty()) {
      const auto number = UnsentSteps.begin()->first;
      if (!hasMembers) LastSentStep = std::max(LastSentStep, number - 1);
      if (number > LastSentStep + 1) break;
      auto next = UnsentSteps.extract(UnsentSteps.begin());
      if (number <= LastSentStep) continue;
      LastSentStep = number;
      return std::move(next.mapped());
    }
    return {};
  }
};

}  // namespace game::online
