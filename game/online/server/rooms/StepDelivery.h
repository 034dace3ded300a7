#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <utility>

namespace game::online {

/// Knows which steps of a room still have to be sent to the members at this server. Any server may write a step; the
/// members then get all steps in the order of their numbers.
template <typename Room, typename RoomStep>
struct StepDelivery {
  /// Called when a step was sent.
  using Handler = std::function<void(Room& room, const RoomStep& step)>;

  struct UnsentStep {
    RoomStep Step;
    Handler OnSent;
  };

  /// The highest number of a step that this or another server has written, as far as known here.
  int64_t LastWrittenStep = 0;
  /// The number of the last step that was sent to the members.
  int64_t LastSentStep = 0;
  /// The highest number of a step that was requested from the database because another server has written it.
  int64_t LastRequestedStep = 0;
  /// The written steps that still have to be sent, by their numbers.
  std::map<int64_t, UnsentStep> UnsentSteps;

  void NoteWritten(int64_t number) { LastWrittenStep = std::max(LastWrittenStep, number); }

  /// Takes the next step out of UnsentSteps. Returns nothing if there is none, or if an earlier step is missing.
  /// Without members, missing steps are passed over.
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
